#include "engine/motion/Tween.h"

#include "engine/core/Clock.h"
#include "tests/engine/Probe.h"

namespace engine {
namespace {

class Tweening : public WorldTest {
 protected:
  Ref<Object> m_object = Object::Make("Thing");
  std::string m_trace;

  float X() const { return m_object->GetLocalPosition().x; }
  Callback<> Note(const char* what) {
    return Bind(m_object,
                [this, what] { m_trace += std::string(what) + "@" + std::to_string(static_cast<int>(X())) + " "; });
  }
};

TEST_F(Tweening, BeginsFromTheValueAtTheEndOfItsDelayAndEndsExactly) {
  const auto tween = MoveToLocalX(m_object, 100, 0.3f);
  tween->SetDelay(0.2f)->SetEase(Ease::Linear)->OnStart(Note("start"))->OnComplete(Note("end"));
  World::Step(0.1);
  m_object->SetLocalPosition({40, 7, 0});
  World::Step(0.1);
  EXPECT_EQ(X(), 40);
  m_object->SetLocalPosition({X(), 9, 0});  // the other axis is free
  World::Step(0.15);
  EXPECT_NEAR(X(), 70, 1e-3);
  World::Step(0.15);
  EXPECT_EQ(m_object->GetLocalPosition(), glm::vec3(100, 9, 0));
  EXPECT_EQ(m_trace, "start@40 end@100 ");
  EXPECT_FALSE(tween);
  MoveToAnchoredX(m_object, 5, 0.1f);
  MoveToAnchoredY(m_object, 6, 0.1f);
  World::Step(0.1);
  EXPECT_EQ(m_object->GetLocalPosition(), glm::vec3(5, 6, 0));
}

TEST_F(Tweening, DecelerateUnlessToldOtherwise) {
  MoveToLocalX(m_object, 100, 1);
  World::Step(0.5);
  EXPECT_NEAR(X(), 75, 1e-3);
  for (const auto& [ease, name] : EnumNames(Ease{})) {
    EXPECT_EQ(Apply(ease, 0), 0) << name;
    EXPECT_EQ(Apply(ease, 1), 1) << name;
    EXPECT_NEAR(Apply(ease, 0.0001f), 0, 0.02) << name;
    EXPECT_NEAR(Apply(ease, 0.9999f), 1, 0.02) << name;
    if (ease == Ease::Linear) continue;
    const bool both = name.starts_with("InOut"), in = name.starts_with("In");
    EXPECT_EQ(Apply(ease, 0.25f) < 0.25f, in) << name;
    EXPECT_EQ(Apply(ease, 0.75f) < 0.75f, in && !both) << name;
  }
  EXPECT_GT(Apply(Ease::OutBack, 0.6f), 1.05f);
}

TEST_F(Tweening, LoopForthOrThereAndBack) {
  const struct {
    int loops;
    LoopKind kind;
    float early;  // after one and a quarter
    float end;
  } cases[] = {
      {2, LoopKind::Restart, 25, 100},
      {2, LoopKind::BackAndForth, 75, 0},
      {3, LoopKind::BackAndForth, 75, 100},
      {-1, LoopKind::BackAndForth, 75, 25},
  };
  for (const auto& [loops, kind, early, end] : cases) {
    m_object->SetLocalPosition({0, 0, 0});
    MoveToLocalX(m_object, 100, 1)->SetEase(Ease::Linear)->SetLoops(loops, kind);
    World::Step(1.25);
    EXPECT_NEAR(X(), early, 1e-3);
    World::Step(5);
    EXPECT_NEAR(X(), end, loops < 0 ? 1e-3 : 0);
  }
}

TEST_F(Tweening, KillCallsNothingAndCompleteJumpsToTheEndAndReports) {
  auto tween = MoveToLocalX(m_object, 100, 1);
  tween->SetEase(Ease::Linear)->OnComplete(Note("end"));
  World::Step(0.5);
  tween->Kill();
  EXPECT_FALSE(tween);
  World::Step(1);
  EXPECT_EQ(m_trace, "");
  EXPECT_NEAR(X(), 50, 1e-3);

  MoveToLocalX(m_object, 10, 1)->SetId(7)->OnComplete(Note("end"));
  MoveToLocalY(m_object, 10, 1)->SetId("8")->OnComplete(Note("other"));
  Tween::KillById(7, true);
  EXPECT_EQ(m_trace, "end@10 ");
  Tween::KillOf(m_object, true);
  EXPECT_EQ(m_trace, "end@10 other@10 ");

  const auto sequence = Sequence::Make();
  sequence->Append(MoveToLocalX(m_object, 110, 1))->SetId("whole")->OnComplete(Note("whole"));
  Tween::KillOf(m_object);
  World::Step(0.5);
  EXPECT_NEAR(X(), 85, 1e-3) << "steps go on";
  Tween::KillById("whole", true);
  EXPECT_EQ(m_trace, "end@10 other@10 whole@110 ");
  const auto ended = Sequence::Make();
  ended->AppendCallback(Note("once"))->AppendCallback(Bind(m_object, [&ended] { ended->Kill(); }));
  ended->AppendCallback(Note("never"));
  World::Step(1);
  EXPECT_EQ(m_trace, "end@10 other@10 whole@110 once@110 ");
}

TEST_F(Tweening, MayBeKilledCompletedAndBegunAnewInTheirOwnCallbacks) {
  for (const char* what : {"kill", "complete", "restart"}) {
    for (const bool inStart : {true, false}) {
      SCOPED_TRACE(std::string(what) + (inStart ? " at the start" : " at the end"));
      m_trace.clear();
      m_object->SetLocalPosition({0, 0, 0});
      Ref<Tween> tween = MoveToLocalX(m_object, 100, 0.2f);
      const std::string act = what;
      const auto change = Bind(m_object, [&, act] {
        m_trace += "c";
        if (act == "restart") {
          tween->Kill();
          tween = MoveToLocalX(m_object, -50, 0.2f);
        } else {
          tween->Kill(act == "complete");
        }
      });
      if (inStart) {
        tween->OnStart(change)->OnComplete(Note("end"));
      } else {
        tween->OnComplete(change);
      }
      for (int i = 0; i < 6; ++i) World::Step(0.1);
      const bool completes = inStart && act == "complete";
      EXPECT_EQ(m_trace, completes ? "cend@100 " : "c");
      EXPECT_EQ(X(), act == "restart" ? -50 : inStart && act == "kill" ? 0 : 100);
    }
  }
}

TEST_F(Tweening, EndWellWhenCompletedBeforeTheyHaveMovedOrWhileTheyDo) {
  const glm::vec3 rest(3, 4, 0);
  m_object->SetLocalPosition(rest);
  Ref<Tween> tween;
  for (const int kind : {0, 1, 2, 3, 4}) {
    tween = kind == 0   ? PunchScale(m_object, {1, 1, 0}, 1)
            : kind == 1 ? ShakePosition(m_object, 5, 1)
            : kind == 2 ? PunchRotation(m_object, {0, 0, 30}, 1)
            : kind == 3 ? ShakeScale(m_object, 0.2f, 1)
                        : MoveAlongLocal(m_object, {{9, 9, 0}, rest}, 1);
    tween->OnStart(Bind(m_object, [&tween] { tween->Kill(true); }));
    World::Step(0.1);
    EXPECT_EQ(m_object->GetLocalPosition(), rest);
    EXPECT_EQ(m_object->GetLocalScale(), glm::vec3(1));
    EXPECT_EQ(m_object->GetLocalAngles(), glm::vec3(0));
  }
  const auto owner = MakeProbe("Owner");
  std::vector<float> seen;
  tween = Count(owner, 0, 8, 1, Bind(owner, [&](float value) {
                  seen.push_back(value);
                  if (value > 0) tween->Kill(true);
                }));
  tween->SetEase(Ease::Linear)->OnComplete(Note("end"));
  for (int i = 0; i < 5; ++i) World::Step(0.25);
  EXPECT_EQ(seen, (std::vector<float>{2, 8}));
  EXPECT_EQ(m_trace, "end@3 ");
}

TEST_F(Tweening, SequencesKeepTheOrderOfTimeInFramesOfAnyLength) {
  for (const double frame : {10.0, 0.37, 0.1, 0.01}) {
    SCOPED_TRACE(frame);
    m_trace.clear();
    m_object->SetLocalPosition({0, 0, 0});
    const auto sequence = Sequence::Make();
    const auto first = MoveToLocalX(m_object, 100, 0.3f);
    first->OnStart(Note("a"))->OnComplete(Note("b"));
    const auto second = MoveToLocalX(m_object, 10, 0.2f);
    second->OnStart(Note("c"))->OnComplete(Note("e"));
    const auto other = MoveToLocalY(m_object, 5, 0.1f);
    other->OnStart(Note("d"))->OnComplete(Note("half"));
    sequence->Append(first)->AppendCallback(Note("x"))->Append(second)->Join(other);
    const auto last = MoveToLocalY(m_object, 5, 0.1f);
    last->OnStart(Note("f"));
    sequence->AppendInterval(0.2f)->Join(last)->AppendCallback(Note("z"))->OnComplete(Note("end"));
    sequence->InsertCallback(0, Note("begin"))
        ->InsertCallback(0.1f, Note("third"))
        ->InsertCallback(0.6f, Note("pause"));
    for (int i = 0; i < 100; ++i) World::Step(frame);
    EXPECT_EQ(m_trace, "a@0 begin@0 third@55 b@100 x@100 c@100 d@100 half@32 e@10 f@10 pause@10 z@10 end@10 ");
    EXPECT_EQ(m_object->GetLocalPosition(), glm::vec3(10, 5, 0));
    EXPECT_FALSE(first);
  }
}

TEST_F(Tweening, SequencesLoopAsAWhole) {
  for (const auto kind : {LoopKind::Restart, LoopKind::BackAndForth}) {
    m_trace.clear();
    m_object->SetLocalPosition({0, 0, 0});
    const auto sequence = Sequence::Make();
    const auto there = MoveToLocalX(m_object, 100, 1);
    there->SetEase(Ease::Linear);
    const auto on = MoveToLocalX(m_object, 200, 1);
    on->SetEase(Ease::Linear);
    sequence->Append(there)->Append(on)->Join(MoveToLocalY(m_object, 10, 1));
    sequence->InsertCallback(0.5f, Note("on"))->SetLoops(3, kind);
    const glm::vec3 early(50, 0, 0), late(150, 7.5f, 0);
    const bool restarts = kind == LoopKind::Restart;
    World::Step(2.5);
    EXPECT_LT(glm::distance(m_object->GetLocalPosition(), restarts ? early : late), 1e-3);
    World::Step(1);
    EXPECT_LT(glm::distance(m_object->GetLocalPosition(), restarts ? late : early), 1e-3);
    World::Step(9);
    EXPECT_EQ(X(), 200);
    EXPECT_EQ(m_trace, restarts ? "on@50 on@50 on@50 " : "on@50 on@50 ");
  }
  const auto endless = Sequence::Make();
  endless->Append(MoveToLocalX(m_object, 100, 1))->SetLoops(-1);
  World::Step(50.5);
  EXPECT_NEAR(X(), 125, 1e-3);
  endless->Kill(true);
  EXPECT_EQ(X(), 100);
}

TEST_F(Tweening, EndWithoutAWordWhenTheirObjectIsGone) {
  const auto watcher = Object::Make("Watcher");
  int calls = 0;
  const auto note = Bind(watcher, [&calls] { ++calls; });
  MoveToLocalX(m_object, 100, 0.1f)->OnComplete(note);
  const auto sequence = Sequence::Make();
  sequence->Append(MoveToLocalX(m_object, 100, 0.1f))->AppendCallback(note)->OnComplete(note);
  Sequence::Make()->Append(MoveToLocalX(m_object, 100, 0.1f))->Append(MoveToLocalX(watcher, 100, 0.1f));
  m_object->Destroy();
  for (int i = 0; i < 5; ++i) World::Step(0.1);
  EXPECT_EQ(calls, 0);
  EXPECT_EQ(watcher->GetLocalPosition().x, 100) << "what else it moves goes on";
  EXPECT_FALSE(sequence);
}

TEST_F(Tweening, StandStillWithTheGamesTimeUnlessTheyUseTheRealOne) {
  const auto real = Object::Make("Real");
  Clock::SetScale(0);
  World::Step(5);
  MoveToLocalX(m_object, 100, 0.2f);
  MoveToLocalX(real, 100, 0.2f)->SetRealTime();
  real->SetActive(false);  // tweens go on
  World::Step(0.1);
  EXPECT_NEAR(real->GetLocalPosition().x, 75, 1e-3);
  World::Step(0.1);
  EXPECT_EQ(X(), 0);
  EXPECT_EQ(real->GetLocalPosition().x, 100);
}

TEST_F(Tweening, TurnTheShortWayOrThroughTheAnglesThatWereSet) {
  m_object->SetLocalAngles({0, 0, 350});
  RotateToAngles(m_object, {0, 0, 0}, 1)->SetEase(Ease::Linear);
  World::Step(0.5);
  EXPECT_NEAR(m_object->GetLocalAngles().z, 175, 1e-3);
  Tween::KillOf(m_object);
  m_object->SetLocalAngles({0, 0, 350});
  RotateToLocal(m_object, glm::quat(1, 0, 0, 0), 1)->SetEase(Ease::Linear);
  World::Step(0.5);
  EXPECT_NEAR(m_object->GetLocalAngles().z, -5, 1e-3);
}

TEST_F(Tweening, PathsRunEvenlyAndSwingsComeBack) {
  MoveAlongLocal(m_object, {{10, 0, 0}, {10, 30, 0}}, 1)->SetEase(Ease::Linear);
  World::Step(0.5);
  EXPECT_NEAR(m_object->GetLocalPosition().y, 10, 1e-3);
  World::Step(0.5);
  EXPECT_EQ(m_object->GetLocalPosition(), glm::vec3(10, 30, 0));
  ShakePosition(m_object, 5, 0.3f);
  PunchScale(m_object, {0.2f, 0.2f, 0}, 0.3f);
  World::Step(0.1);
  EXPECT_NE(m_object->GetLocalPosition(), glm::vec3(10, 30, 0));
  World::Step(0.2);
  EXPECT_EQ(m_object->GetLocalPosition(), glm::vec3(10, 30, 0));
  EXPECT_EQ(m_object->GetLocalScale(), glm::vec3(1, 1, 1));
  PunchScale(m_object, {0.2f, 0.2f, 0}, 1, 4)->SetEase(Ease::Linear);
  World::Step(0.125);
  EXPECT_NEAR(m_object->GetLocalScale().x, 1.175f, 1e-3);
  World::Step(0.75);
  EXPECT_NEAR(m_object->GetLocalScale().x, 0.975f, 1e-3) << "less and less";
}

}  // namespace
}  // namespace engine
