#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

// A world with one canvas. Tests that draw open a picture of the screen; they leave what they saw in the build folder.
class Screen : public testing::Test {
 protected:
  void SetUp() override { canvas = MakeCanvas(); }
  void TearDown() override {
    canvas = nullptr;
    engine::World::Reset();
    engine::Renderer::Close();
  }

  static engine::Ref<engine::Object> MakeCanvas(engine::SortingLayer layer = engine::SortingLayer::Default,
                                                int order = 0) {
    const auto object = engine::Object::Make("Canvas");
    object->Add<engine::Canvas>()->SetSorting(layer, order);
    return object;
  }
  // A plain rectangle around a place, measured from the parent's middle.
  static engine::Ref<engine::Object> Put(const engine::Ref<engine::Object>& parent, glm::vec2 at, glm::vec2 size,
                                         engine::Color color = {}, const char* name = "Plain") {
    const auto object = engine::Object::Make(name, parent);
    object->SetSize(size);
    object->SetAnchoredPosition(at);
    object->Add<engine::Image>()->SetColor(color);
    return object;
  }
  static void SavePicture(const std::string& name) {
    std::filesystem::create_directories("pictures");
    engine::Renderer::SavePicture("pictures/" + name + ".png");
  }

  engine::Ref<engine::Object> canvas;
};
