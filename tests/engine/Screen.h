#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Pointer.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

// A world with one canvas. Tests that draw open a picture of the screen; they leave what they saw in the build folder.
class Screen : public testing::Test {
 public:
  // What listeners write down.
  static void Hear(const std::string& what) { s_heard += (s_heard.empty() ? "" : " ") + what; }
  static std::string TakeHeard() { return std::exchange(s_heard, {}); }
  // A place measured from the middle of the screen.
  static glm::vec2 At(float x, float y) { return engine::Camera::ScreenSize() / 2.0f + glm::vec2(x, y); }
  static void Tap(glm::vec2 place) {
    engine::Pointer::Press(place);
    engine::Pointer::Release();
  }

 protected:
  void SetUp() override {
    canvas = MakeCanvas();
    s_heard.clear();
  }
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

 private:
  static inline std::string s_heard;
};
