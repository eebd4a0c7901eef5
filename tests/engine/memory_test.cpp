#include <cstdlib>
#include <new>

#include "engine/draw/Renderer.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clip.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Register.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Layout.h"
#include "tests/engine/Probe.h"

#ifndef __SANITIZE_ADDRESS__  // which has an allocator of its own

static thread_local long s_allocations = 0;  // the graphics driver has threads of its own

void* operator new(std::size_t size) {
  ++s_allocations;
  if (void* memory = std::malloc(size ? size : 1)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace engine {

// Busy in every way that goes on for longer than a frame.
class Busy : public Component {
 public:
  Routine Run() {
    for (;;) co_await NextFrame();
  }
  void Tick() { ++count; }
  void OnFrame() override { ++count; }
  int count = 0;
};
COMPONENT(Busy)

namespace {

using Memory = WorldTest;

TEST_F(Memory, IsNotTouchedByAFrameInWhichNothingStartsOrEnds) {
  Renderer::Open(540, 960, "test", true);
  const auto canvas = Object::Make("Canvas");
  canvas->Add<Canvas>();
  canvas->Add<GridLayout>();
  Object::Make("Text", canvas)->Add<Text>()->SetText("0:12");
  const auto animated = Template::FromText("<Object><Animator><state name='A' slot='a'/></Animator></Object>", "a.xml");
  const auto clip = Clip::FromText("a", "<Clip loop='true'><scale>0: 1; 1: 2</scale></Clip>", "a.clip.xml");
  animated->Make(canvas)->Get<Animator>()->Replace("a", clip);
  for (int i = 0; i < 20; ++i) {
    const auto object = Object::Make("Thing", canvas);
    const auto image = object->Add<Image>();
    const auto busy = object->Add<Busy>();
    busy->StartRoutine(busy->Run());
    busy->CallLater(Bind<&Busy::Tick>(busy), 0, 0.1f);
    MoveTo(object, {1, 2, 3}, 100)->SetEase(Ease::OutElastic);
    const auto sequence = Sequence::Make();
    sequence->Append(RotateToAngles(object, {0, 180, 0}, 100))->Join(FadeTo(image, 0, 100));
    sequence->SetDelay(0.05f);
  }
  for (int i = 0; i < 20; ++i) World::Step(0.1);
  const long before = s_allocations;
  for (int i = 0; i < 20; ++i) World::Step(0.1);
  EXPECT_EQ(s_allocations, before);
  World::Reset();
  Renderer::Close();
}

}  // namespace
}  // namespace engine

#endif
