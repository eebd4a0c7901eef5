#include "engine/motion/Animator.h"

#include "engine/core/Clock.h"
#include "engine/motion/Clip.h"
#include "engine/scene/Register.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "tests/engine/Probe.h"

namespace engine {

class ClipListener : public Component {
 public:
  std::string calls;
  Ref<Animator> animator;

  void Note(int number) { calls += std::to_string(number) + " "; }
  void Tick() { calls += "t "; }
  void Switch() { animator->Play("Second"); }
  void Stop() { animator->SetEnabled(false); }
  METHODS(Note, Tick, Switch, Stop)
};
COMPONENT(ClipListener)

namespace {

class Animating : public WorldTest {
 protected:
  // Two states, "First" and "Second", whose clips are given.
  void Make(const char* first, const char* second = "<Clip/>") {
    m_object = Template::FromText(R"(
      <Object>
        <ClipListener/>
        <Animator enabled="false">
          <state name="First" slot="first" next="Second"/><state name="Second" slot="second"/>
          <transition on="Go" from="First" to="Second"/>
        </Animator>
        <Object name="Part"/>
      </Object>)",
                                  "test.xml")
                   ->Make();
    m_animator = m_object->Get<Animator>();
    m_animator->Replace("first", Clip::FromText("a", first, "a.clip.xml"));
    m_animator->Replace("second", Clip::FromText("b", second, "b.clip.xml"));
    m_listener = m_object->Get<ClipListener>();
    m_listener->animator = m_animator;
    m_animator->SetEnabled(true);
  }
  float X() const { return m_object->Find("Part")->GetAnchoredPosition().x; }

  Ref<Object> m_object;
  Ref<Animator> m_animator;
  Ref<ClipListener> m_listener;
};

static constexpr const char* kWay = R"(
  <Clip>
    <position path="Part" ease="Linear">0: 0 0; 1: 100 0; 2: 100 50 OutBack</position>
    <Call at="0" method="Tick"/><Call at="0.5" method="Note" number="3"/><Call at="2.5" method="Note" number="9"/>
  </Clip>)";

TEST_F(Animating, PlaysTheFirstStateAndGoesOnWhereItWasFrozen) {
  Make(kWay);
  World::Step(0.1);  // shows the start
  World::Step(0.4);
  EXPECT_NEAR(X(), 40, 1e-3);
  EXPECT_NEAR(m_animator->GetNormalizedTime(), 0.16f, 1e-5);
  m_animator->SetEnabled(false);
  World::Step(5);
  m_animator->SetEnabled(true);
  World::Step(0.1);
  EXPECT_NEAR(X(), 50, 1e-3);
  m_object->SetActive(false);  // forgets what it played
  m_object->SetActive(true);
  World::Step(0.1);
  EXPECT_EQ(X(), 0);
  m_listener->calls.clear();
  m_animator->Play("First", 1);
  World::Step(0.1);
  EXPECT_EQ(X(), 100);
  EXPECT_EQ(m_listener->calls, "");
  m_animator->Play("Nothing");
  EXPECT_EQ(m_animator->GetState(), "First");
  m_animator->SetTrigger("Go");
  EXPECT_EQ(m_animator->GetState(), "Second");
}

TEST_F(Animating, MakesEachCallOnceAndInOrderInFramesOfAnyLength) {
  for (const double frame : {5.0, 0.7, 0.5, 0.01}) {
    SCOPED_TRACE(frame);
    Make(kWay);
    m_animator->Ended().Add(Bind(m_listener, [this](const std::string& state) { m_listener->calls += state + " "; }));
    for (int i = 0; i < 300; ++i) World::Step(frame);
    EXPECT_EQ(m_listener->calls, "t 3 9 First Second ");
    EXPECT_EQ(X(), 100);
    EXPECT_EQ(m_animator->GetState(), "Second");
    m_object->Destroy();
  }
  Make(R"(
    <Clip loop="true" length="1.5">
      <position path="Part" ease="Linear">0: 0; 1.5: 150</position>
      <Call at="0.25" method="Note" number="1"/><Call at="1" method="Tick"/>
    </Clip>)");
  World::Step(0.1);
  World::Step(2.5);
  EXPECT_EQ(m_listener->calls, "1 t 1 t ");
  EXPECT_NEAR(X(), 100, 1e-3);
}

TEST_F(Animating, CallsMayPlaySomethingElseOrSwitchOff) {
  Make(R"(<Clip length="1"><Call at="0.1" method="Switch"/><Call at="0.2" method="Tick"/></Clip>)",
       R"(<Clip length="1"><Call at="0.1" method="Stop"/><Call at="0.2" method="Tick"/></Clip>)");
  for (int i = 0; i < 5; ++i) World::Step(1);
  EXPECT_EQ(m_listener->calls, "");
  EXPECT_FALSE(m_animator->IsEnabled());
  m_animator->SetEnabled(true);
  for (int i = 0; i < 5; ++i) World::Step(1);
  EXPECT_EQ(m_listener->calls, "t ");

  Make("<Clip/>");
  m_animator->Ended().Add(Bind(m_listener, [this](const std::string&) { m_animator->Play("First"); }));
  World::Step(0.1);
  EXPECT_EQ(m_animator->GetState(), "First") << "whoever hears of the end comes before the next state";
}

TEST_F(Animating, GoesOnWhenAnotherIsSwitchedOff) {
  Make(R"(<Clip length="1"><Call at="0.1" method="Stop"/></Clip>)");
  Make(kWay);
  World::Step(0.1);  // shows the start
  World::Step(0.4);
  EXPECT_NEAR(X(), 40, 1e-3);
}

TEST_F(Animating, BeginsWhereThingsAreWhenAskedTo) {
  Make(kWay, R"(
    <Clip>
      <position path="Part" ease="Linear">0: here; 1: 0 0; 2: 20 0 0 here*0.5</position>
      <scale path="Part" ease="Linear">0: here; 1: 5</scale>
    </Clip>)");
  const auto part = m_object->Find("Part");
  part->SetAnchoredPosition(glm::vec3(100, 40, 8));
  part->SetLocalScale({3, 3, 1});
  m_animator->Play("Second");
  World::Step(0.1);  // shows the start
  World::Step(0.5);
  EXPECT_NEAR(glm::distance(part->GetLocalPosition(), {50, 20, 4}), 0, 1e-3);
  EXPECT_NEAR(part->GetLocalScale().y, 4, 1e-4);
  World::Step(1);
  EXPECT_NEAR(X(), 35, 1e-3);
}

TEST_F(Animating, MovesAllThatAClipNames) {
  Make(kWay, R"(
    <Clip>
      <alpha ease="Linear">0: 0; 1: 1</alpha>
      <alpha path="Part" keys="5: 0.5"/>
      <angles>0: 20</angles>
      <angles path="Part" ease="Linear">0: 0; 1: 0 90 30</angles>
      <scale path="Part">0: 2 3</scale>
      <size path="Part">
        0: 40 50;
      </size>
      <fill path="Part">0: 0.25</fill>
      <active path="Part">0: false; 1: true</active>
    </Clip>)");
  const auto part = m_object->Find("Part");
  const auto image = part->Add<Image>();
  const auto group = m_object->Add<Group>();
  m_animator->Play("Second");
  World::Step(0.1);  // shows the start
  World::Step(0.5);
  EXPECT_FLOAT_EQ(group->GetAlpha(), 0.5f);
  EXPECT_FLOAT_EQ(image->GetAlpha(), 0.5f);
  EXPECT_EQ(image->GetFill(), 0.25f);
  EXPECT_NEAR(glm::distance(part->GetLocalAngles(), {0, 45, 15}), 0, 1e-3);
  EXPECT_NEAR(m_object->GetLocalAngles().z, 20, 1e-3);
  EXPECT_EQ(part->GetLocalScale(), glm::vec3(2, 3, 1));
  EXPECT_EQ(part->GetSize(), glm::vec2(40, 50));
  EXPECT_FALSE(part->IsActive());
  World::Step(0.5);
  EXPECT_TRUE(part->IsActive());

  m_animator->Replace("second", Clip::FromText("c", kWay, "c.clip.xml"));
  World::Step(0.5);
  EXPECT_NEAR(X(), 100, 1e-3);
  m_animator->ClearReplaced();
  EXPECT_TRUE(m_animator->GetClips().empty());
}

TEST_F(Animating, CurvesPassTheirKeysWithoutACornerAndRestBetweenEqualOnes) {
  const ClipPtr clip = Clip::FromText(
      "a", R"(<Clip><position curve="true">0: 0; 1: 10; 3: 30; 4: 40; 5: 40; 6: 0</position></Clip>)", "a.clip.xml");
  const auto at = [&](float time) { return clip->tracks[0].At(time, {}).x; };
  EXPECT_NEAR(at(2), 20, 1e-3);
  EXPECT_EQ(at(4.5f), 40);
  for (const float key : {1, 3, 4, 5}) EXPECT_NEAR(at(key + 0.01f) - at(key), at(key) - at(key - 0.01f), 0.05f) << key;
}

TEST_F(Animating, RefusesFaultyClipsWithFileAndLine) {
  for (const char* line :
       {"<place path='A'>0: 1</place>", "<position>1</position>", "<position>1: 0 0; 1: 2 2</position>",
        "<alpha ease='Quick'>0: 1</alpha>", "<alpha>0: x</alpha>", "<alpha/>", "<position>0: here 1</position>",
        "<position>0: 1 2 3 4</position>"}) {
    try {
      Clip::FromText("a", "<Clip>\n" + std::string(line) + "</Clip>", "a.clip.xml");
      ADD_FAILURE() << line;
    } catch (const Error& error) {
      EXPECT_TRUE(std::string_view(error.what()).starts_with("a.clip.xml:2: ")) << error.what();
    }
  }
}

TEST_F(Animating, GoesOnInRealTimeIfAskedTo) {
  m_object = Template::FromText(R"(
    <Object>
      <Animator realTime="true" enabled="false"><state name="A" slot="a"/></Animator><Object name="Part"/>
    </Object>)",
                                "test.xml")
                 ->Make();
  m_animator = m_object->Get<Animator>();
  m_animator->Replace("a", Clip::FromText("a", kWay, "a.clip.xml"));
  m_animator->SetEnabled(true);
  World::Pause(true);
  World::Step(1);
  World::Pause(false);
  Clock::SetScale(0);
  World::Step(0.1);
  World::Step(0.5);
  EXPECT_EQ(X(), 50);
}

TEST_F(Animating, NamesTheMethodsThatClipsCall) {
  const ClipPtr clip = Clip::FromText("a", kWay, "a.clip.xml");
  EXPECT_EQ(GetCalls(*clip), (std::vector<std::string>{"Tick", "Note", "Note"}));
}

}  // namespace
}  // namespace engine
