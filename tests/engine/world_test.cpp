#include "engine/scene/World.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Register.h"
#include "tests/engine/Probe.h"

namespace engine {

COMPONENT(Probe)

namespace {

using Lifecycles = WorldTest;
using Frames = WorldTest;

TEST_F(Lifecycles, CreateAndEnableInsideTheMakingAndStartParentsFirst) {
  const auto a = MakeProbe("A");
  MakeProbe("B", a->GetObject());
  const auto late = Object::Make("Late");
  const auto c = MakeProbe("C");
  late->Add<Probe>();
  EXPECT_EQ(Probe::TakeTrace(), "+A <A +B <B +C <C +Late <Late ");
  c->GetObject()->SetParent(late);  // made before its parent's component
  World::Step(0.1);
  EXPECT_EQ(Probe::TakeTrace(), "!A !B !Late !C .A .B .C .Late ,A ,B ,C ,Late ");
  World::Step(0.1);
  EXPECT_EQ(Probe::TakeTrace(), ".A .B .C .Late ,A ,B ,C ,Late ");
}

TEST_F(Lifecycles, CopiesCreateAllBeforeTheyEnableAnyAndKeepTheirActiveFlag) {
  const auto a = MakeProbe("A");
  const auto b = MakeProbe("B", a->GetObject());
  MakeProbe("C", b->GetObject());
  b->GetObject()->SetActive(false);
  Probe::TakeTrace();
  const auto copy = Object::Copy(a->GetObject());
  EXPECT_EQ(Probe::TakeTrace(), "+A <A ");
  copy->Find("B")->SetActive(true);
  EXPECT_EQ(Probe::TakeTrace(), "+B +C <B <C ");
  copy->Find("B")->SetActive(true);
  EXPECT_EQ(Probe::TakeTrace(), "");
  copy->SetActive(false);
  EXPECT_EQ(Probe::TakeTrace(), ">A >B >C ");
  EXPECT_TRUE(copy->Find("B")->IsActive());
  EXPECT_FALSE(copy->Find("B")->IsActiveInScene());
}

TEST_F(Lifecycles, DestroyAtTheNextSettlingAndNeverCallWhatWasNeverActive) {
  const auto a = MakeProbe("A");
  const auto b = MakeProbe("B", a->GetObject());
  const auto never = Object::Make("Never", a->GetObject());
  never->SetActive(false);
  never->Add<Probe>();
  World::Settle();
  Probe::TakeTrace();
  const Ref<Object> object = a->GetObject();
  object->Destroy();
  EXPECT_TRUE(b);
  EXPECT_EQ(Probe::TakeTrace(), "");
  World::Step(0.1);
  EXPECT_EQ(Probe::TakeTrace(), ">A >B -A -B ");
  EXPECT_FALSE(a);
  EXPECT_FALSE(object);
  EXPECT_THROW(b->GetObject(), MissingReference);
}

TEST_F(Lifecycles, RunOnWhenACallbackThrowsOrChangesTheTree) {
  for (const char* call : {"+", "<", "!", ".", ",", ">", "-"}) {
    SCOPED_TRACE(call);
    int errors = 0;
    const auto count = Bind(Object::Make("Listener"),
                            [&errors](auto&, auto&, LogLevel level) { errors += level == LogLevel::Exception; });
    const Callback<const std::string&, const std::string&, LogLevel> listener = count;
    Log::Listener().Add(listener);
    const auto original = MakeProbe("A");
    original->failsIn = call;
    MakeProbe("B", original->GetObject());
    const auto copy = Object::Copy(original->GetObject());
    original->GetObject()->Destroy();
    original->failsIn = "";
    World::Step(0.1);
    copy->Destroy();
    Probe::TakeTrace();
    World::Step(0.1);
    EXPECT_EQ(Probe::TakeTrace(), ">A >B -A -B ");
    EXPECT_EQ(errors, 1);
    Log::Listener().Remove(listener);
  }
}

}  // namespace
}  // namespace engine
