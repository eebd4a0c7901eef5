#pragma once
#include <gtest/gtest.h>

#include "engine/scene/World.h"

namespace engine {

// Writes down which calls it gets: "+A" for OnCreate of the one named A, and so on. Can do something inside one.
class Probe : public Component {
 public:
  static inline std::string trace;
  static std::string TakeTrace() { return std::exchange(trace, {}); }

  std::string name;
  std::string failsIn;
  std::string actsIn;
  Callback<> act;

 protected:
  void OnCreate() override { Note("+"); }
  void OnEnable() override { Note("<"); }
  void OnStart() override { Note("!"); }
  void OnFrame() override { Note("."); }
  void OnLateFrame() override { Note(","); }
  void OnDisable() override { Note(">"); }
  void OnDestroy() override { Note("-"); }
  void OnPause(bool paused) override { Note(paused ? "P" : "R"); }
  void OnFocus(bool focused) override { Note(focused ? "F" : "f"); }
  void OnQuit() override { Note("Q"); }

 private:
  void Note(const std::string& what) {
    trace += what + (name.empty() ? GetObject()->GetName() : name) + " ";
    if (actsIn == what) act();
    if (failsIn == what) throw Error("a callback that fails");
  }
  FIELDS(name, failsIn)
};

// An empty world before and after each test.
class WorldTest : public testing::Test {
 protected:
  WorldTest() { Clean(); }
  ~WorldTest() override { Clean(); }

  static Ref<Probe> MakeProbe(const char* name, const Ref<Object>& parent = nullptr) {
    return Object::Make(name, parent)->Add<Probe>();
  }

 private:
  static void Clean() {
    World::Reset();
    Probe::trace.clear();
  }
};

}  // namespace engine
