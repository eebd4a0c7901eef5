#include "engine/core/Clock.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Register.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Keyboard.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/Screen.h"

using namespace engine;

namespace {

std::string s_heard;

void Hear(const std::string& what) { s_heard += (s_heard.empty() ? "" : " ") + what; }
std::string TakeHeard() { return std::exchange(s_heard, {}); }

// Writes down what it is told, by the name of its object.
class Listener : public Component, public ClickHandler, public PressHandler, public DragHandler {
 public:
  void OnClick(const PointerEvent&) override { Note("click"); }
  void OnPress(const PointerEvent&) override { Note("press"); }
  void OnRelease(const PointerEvent&) override { Note("release"); }
  void OnLeave(const PointerEvent&) override { Note("leave"); }
  bool OnBeginDrag(const PointerEvent&) override {
    Note("begin");
    return takesDrags;
  }
  void OnDrag(const PointerEvent& event) override {
    Note("drag");
    moved += event.delta;
  }
  void OnEndDrag(const PointerEvent&) override { Note("end"); }

  bool takesDrags = true;
  glm::vec2 moved{0, 0};

 private:
  void Note(const char* what) { Hear(GetObject()->GetName() + ":" + what); }
};
COMPONENT(Listener)

class Clicks : public Component, public ClickHandler {
  void OnClick(const PointerEvent&) override { Hear(GetObject()->GetName() + ":click"); }
};
COMPONENT(Clicks)

// A place measured from the middle of the screen.
glm::vec2 At(float x, float y) { return Camera::ScreenSize() / 2.0f + glm::vec2(x, y); }

void Tap(glm::vec2 place) {
  Pointer::Press(place);
  Pointer::Release();
}

std::string HitName(float x, float y) {
  const auto hit = Pointer::HitAt(At(x, y));
  return hit ? hit->GetName() : "";
}

}  // namespace

using Touch = Screen;

TEST_F(Touch, TheTopmostTakesIt) {
  const auto below = Put(canvas, {0, 0}, {400, 400}, {}, "below");
  const auto above = Put(canvas, {100, 0}, {400, 400}, {1, 1, 1, 0}, "above");
  EXPECT_EQ(HitName(0, 0), "above") << "even fully transparent";
  EXPECT_EQ(HitName(-150, 0), "below");
  EXPECT_EQ(HitName(0, 210), "");
  Put(canvas, {700, 0}, {300, 300}, {}, "waiting");
  EXPECT_EQ(HitName(539, 0), "");
  EXPECT_EQ(HitName(700, 0), "") << "beside the screen";
  above->Get<Image>()->SetTakesTouches(false);
  EXPECT_EQ(HitName(0, 0), "below");
  above->Get<Image>()->SetTakesTouches(true);
  below->SetAsLastSibling();
  EXPECT_EQ(HitName(0, 0), "below");
  above->SetAsLastSibling();

  const auto popup = MakeCanvas(SortingLayer::PopupLayer);
  Put(popup, {0, 0}, {50, 50}, {}, "popup");
  EXPECT_EQ(HitName(0, 0), "popup");
  popup->Get<Canvas>()->SetTouchable(false);
  EXPECT_EQ(HitName(0, 0), "above");
  popup->Get<Canvas>()->SetTouchable(true);
  popup->Add<Group>()->SetTouchable(false);
  EXPECT_EQ(HitName(0, 0), "above");
  popup->SetActive(false);

  // Of two canvases with the same order, the later opened is in front.
  const auto first = MakeCanvas(SortingLayer::UILayer);
  const auto second = MakeCanvas(SortingLayer::UILayer);
  Put(first, {0, 0}, {50, 50}, {}, "first");
  Put(second, {0, 0}, {50, 50}, {}, "second");
  EXPECT_EQ(HitName(0, 0), "second");
  first->SetActive(false);
  first->SetActive(true);
  EXPECT_EQ(HitName(0, 0), "first");
}

TEST_F(Touch, TurnedAndFlattenedThings) {
  const auto thing = Put(canvas, {0, 0}, {400, 100}, {}, "thing");
  EXPECT_EQ(HitName(0, 100), "");
  thing->SetLocalAngles({0, 0, 90});
  EXPECT_EQ(HitName(0, 100), "thing");
  thing->SetLocalAngles({0, 180, 0});
  EXPECT_EQ(HitName(100, 0), "thing") << "from behind";
  thing->SetLocalAngles({0, 85, 0});
  EXPECT_EQ(HitName(100, 0), "");
  thing->SetLocalAngles({0, 0, 0});
  for (const auto& scale : {glm::vec3(0, 1, 1), glm::vec3(1, 0, 1), glm::vec3(0)}) {
    thing->SetLocalScale(scale);
    EXPECT_EQ(HitName(0, 0), "");
    World::Step(0.02);
  }
  thing->SetLocalScale({1, 1, 1});
  thing->Add<Mask>();
  Put(thing, {0, 200}, {100, 400}, {}, "child");
  EXPECT_EQ(HitName(0, 100), "") << "outside the mask";
  EXPECT_EQ(HitName(0, 20), "child");
}

TEST_F(Touch, ClicksAndDragsFindWhoWantsThem) {
  const auto outer = Put(canvas, {0, 0}, {600, 600}, {}, "outer");
  const auto inner = Put(outer, {0, 0}, {200, 200}, {}, "inner");
  outer->Add<Listener>();
  inner->Add<Clicks>();
  struct Case {
    const char* what;
    std::vector<glm::vec2> way;  // from the press to the release
    bool takesDrags;
    std::string heard;
  };
  const Case cases[] = {
      {"a tap", {{0, 0}}, true, "outer:press outer:release inner:click"},
      {"a small movement", {{0, 0}, {8, 0}}, true, "outer:press outer:release inner:click"},
      {"a drag, also outside",
       {{0, 0}, {15, 0}, {500, 900}},
       true,
       "outer:press outer:begin outer:leave outer:drag outer:drag outer:release outer:end"},
      {"a refused drag", {{0, 0}, {15, 0}, {20, 0}}, false, "outer:press outer:begin outer:release inner:click"},
      {"released elsewhere", {{0, 0}, {15, 0}, {200, 0}}, false, "outer:press outer:begin outer:release"},
      {"out and back",
       {{0, 0}, {400, 0}, {0, 0}},
       false,
       "outer:press outer:begin outer:leave outer:release inner:click"},
  };
  for (const auto& c : cases) {
    outer->Get<Listener>()->takesDrags = c.takesDrags;
    Pointer::Press(At(c.way[0].x, c.way[0].y));
    for (const auto& place : c.way) Pointer::Move(At(place.x, place.y));
    Pointer::Release();
    EXPECT_EQ(TakeHeard(), c.heard) << c.what;
  }
  EXPECT_EQ(outer->Get<Listener>()->moved, glm::vec2(500, 900)) << "nothing of the way is lost";

  // What ends in the middle of it all hears no more.
  outer->Get<Listener>()->takesDrags = true;
  Pointer::Press(At(0, 0));
  Pointer::Move(At(50, 0));
  outer->Destroy();
  World::Settle();
  Pointer::Move(At(90, 0));
  Pointer::Release();
  EXPECT_EQ(TakeHeard(), "outer:press outer:begin outer:leave outer:drag");
}

TEST_F(Touch, EventsCanBeHandedOn) {
  Put(canvas, {0, 0}, {200, 200}, {}, "below")->Add<Listener>();
  Put(canvas, {0, 0}, {300, 300}, {}, "between");
  const auto cover = Put(MakeCanvas(SortingLayer::SystemLayer), {0, 0}, {900, 900}, {}, "cover");
  Put(cover, {0, 0}, {200, 200}, {}, "above")->Add<Clicks>();
  const PointerEvent event{At(0, 0), {}, {}, cover};
  Pointer::HandOn(event, *cover, &ClickHandler::OnClick);
  Pointer::HandOn(event, *cover, &DragHandler::OnBeginDrag);
  Pointer::HandOn(event, *cover, &DragHandler::OnDrag);
  EXPECT_EQ(TakeHeard(), "below:click below:begin below:drag");
}

TEST_F(Touch, Buttons) {
  const auto object = Put(canvas, {0, 0}, {200, 200}, {}, "button");
  const auto button = object->Add<Button>();
  button->Clicked().Add([] { Hear("one"); });
  button->Clicked().Add([] { Hear("two"); });
  Pointer::Press(At(0, 0));
  EXPECT_LT(object->GetLocalScale().x, 1);
  Pointer::Release();
  EXPECT_EQ(object->GetLocalScale(), glm::vec3(1));
  EXPECT_EQ(TakeHeard(), "one two");
  button->SetInteractable(false);
  Tap(At(0, 0));
  EXPECT_EQ(TakeHeard(), "");
}

TEST_F(Touch, TogglesOfAGroupReportInOrder) {
  const auto group = canvas->Add<ToggleGroup>();
  Ref<Toggle> toggles[3];
  for (int i = 0; i < 3; ++i) {
    toggles[i] = Put(canvas, {200 * i - 200, 0}, {150, 150}, {}, "toggle")->Add<Toggle>();
    toggles[i]->SetGroup(group);
    toggles[i]->Changed().Add(Bind(toggles[i], [i](bool on) { Hear(std::to_string(i) + (on ? "on" : "off")); }));
  }
  Tap(At(-200, 0));
  EXPECT_EQ(TakeHeard(), "0on");
  Tap(At(-200, 0));
  EXPECT_EQ(TakeHeard(), "") << "the one that is on stays on";
  Tap(At(0, 0));
  EXPECT_EQ(TakeHeard(), "0off 1on");
  toggles[2]->SetOn(true);
  EXPECT_EQ(TakeHeard(), "1off 2on");
  EXPECT_EQ(group->GetOn(), toggles[2]);
  toggles[2]->SetOn(true);
  toggles[2]->SetOnQuietly(false);
  EXPECT_EQ(TakeHeard(), "") << "a present value reports nothing, nor does a quiet change";
}

TEST_F(Touch, Sliders) {
  const auto object = Put(canvas, {0, 0}, {400, 40}, {}, "slider");
  const auto slider = object->Add<Slider>();
  slider->SetRange(0, 100);
  slider->Changed().Add([](float value) { Hear(std::to_string(std::lround(value))); });
  Pointer::Press(At(-100, 0));
  Pointer::Move(At(0, 300));
  Pointer::Move(At(900, 0));
  Pointer::Release();
  EXPECT_EQ(TakeHeard(), "25 50 100");
  slider->SetValue(100);
  slider->SetValueQuietly(10);
  EXPECT_EQ(TakeHeard(), "");
}

class Lists : public Screen {
 protected:
  void SetUp() override {
    Screen::SetUp();
    const auto window = Put(canvas, {0, 0}, {400, 400}, {}, "window");
    content = Put(window, {0, 0}, {400, 1000}, {}, "content");
    content->SetAnchors({0.5f, 1}, {0.5f, 1});
    content->SetPivot({0.5f, 1});
    content->SetAnchoredPosition(glm::vec2(0, 0));
    view = window->Add<ScrollView>();
    view->SetContent(content);
    World::Step(0.02);
    view->Changed().Add([](glm::vec2) { Hear("moved"); });
    TakeHeard();
  }

  Ref<Object> content;
  Ref<ScrollView> view;
};

TEST_F(Lists, FollowTheFingerGlideAndSpringBack) {
  EXPECT_FLOAT_EQ(view->GetNormalizedPosition().y, 1) << "the top";
  Pointer::Press(At(0, 0));
  for (int i = 1; i <= 5; ++i) {
    Pointer::Move(At(0, 20 * i));
    World::Step(0.02);
  }
  EXPECT_NEAR(content->GetAnchoredPosition().y, 80, 0.1f) << "from where the drag began";
  Pointer::Release();
  const float released = content->GetAnchoredPosition().y;
  for (int i = 0; i < 300; ++i) World::Step(0.02);
  EXPECT_GT(content->GetAnchoredPosition().y, released + 50);
  EXPECT_LE(content->GetAnchoredPosition().y, 600.5f);

  Pointer::Press(At(0, -100));
  Pointer::Move(At(0, -120));
  Pointer::Move(At(0, -1500));
  const float beyond = content->GetAnchoredPosition().y;
  EXPECT_LT(beyond, 0);
  EXPECT_GT(beyond, -400) << "the further, the harder";
  Pointer::Release();
  for (int i = 0; i < 300; ++i) World::Step(0.02);
  EXPECT_NEAR(content->GetAnchoredPosition().y, 0, 0.01f);
}

TEST_F(Lists, ReportWhateverMovedThem) {
  World::Step(0.02);
  EXPECT_EQ(TakeHeard(), "");
  content->SetAnchoredPosition(glm::vec2(0, 300));
  World::Step(0.02);
  EXPECT_EQ(TakeHeard(), "moved");
  EXPECT_FLOAT_EQ(view->GetNormalizedPosition().y, 0.5f);
  view->SetNormalizedPosition({0, 0});
  EXPECT_FLOAT_EQ(content->GetAnchoredPosition().y, 600);
  World::Step(0.02);
  EXPECT_EQ(TakeHeard(), "moved");
  const unsigned changes = World::GetChanges();
  for (int i = 0; i < 10; ++i) World::Step(0.02);
  EXPECT_EQ(World::GetChanges(), changes) << "a list at rest costs nothing";
}

class NumberField : public InputField {
 protected:
  bool Accepts(const std::string& text, int at, char32_t character) const override {
    return (character >= '0' && character <= '9') || (character == '-' && at == 0 && !text.starts_with('-'));
  }
};
COMPONENT(NumberField)

TEST_F(Touch, TypingWhatAFieldAccepts) {
  const auto field = Put(canvas, {0, 0}, {400, 60})->Add<NumberField>();
  field->BeginEditing();
  Keyboard::Type("a-1-2 x3");
  EXPECT_EQ(field->GetText(), "-123");
  World::Pause(true);
  Keyboard::Type("4");
  World::Pause(false);
  EXPECT_EQ(field->GetText(), "-123");
}

TEST_F(Touch, TypingIntoAField) {
  const auto object = Put(canvas, {0, 0}, {400, 60}, {}, "field");
  const auto label = Object::Make("Label", object)->Add<Text>();
  const auto field = object->Add<InputField>();
  field->SetLimit(5);
  field->Changed().Add([](const std::string& text) { Hear(text); });
  field->Ended().Add([](const std::string& text) { Hear("end:" + text); });
  Keyboard::Type("lost");
  Tap(At(0, 0));
  Keyboard::Type("Zoë\n");
  Keyboard::Press(Key::Left);
  Keyboard::Press(Key::Backspace);
  Keyboard::Type("ไพ่");
  Keyboard::Type("too long");
  Keyboard::Press(Key::Back);
  EXPECT_EQ(TakeHeard(), "Zoë Zë Zไพ่ë end:Zไพ่ë");
  World::Step(0.02);
  EXPECT_FALSE(Keyboard::WasBackPressed()) << "it only ended the typing";
  Keyboard::Press(Key::Back);
  World::Step(0.02);
  EXPECT_TRUE(Keyboard::WasBackPressed());
  World::Step(0.02);
  EXPECT_FALSE(Keyboard::WasBackPressed());
  field->SetTextQuietly("Ada");
  EXPECT_EQ(TakeHeard(), "");
}

TEST_F(Touch, APauseLetsGoAndLeavesOnlyThePhone) {
  const auto game = Put(canvas, {0, 0}, {200, 200}, {}, "game");
  game->Add<Listener>();
  const auto phone = MakeCanvas();
  phone->SetLivesInPause();
  Put(phone, {0, 300}, {200, 200}, {}, "phone")->Add<Clicks>();
  Put(MakeCanvas(SortingLayer::SystemLayer, 100), {0, 300}, {200, 200}, {}, "system");
  Pointer::Press(At(0, 0));
  Pointer::Move(At(50, 0));
  World::Pause(true);
  EXPECT_EQ(TakeHeard(), "game:press game:begin game:leave game:drag game:release game:end");
  Pointer::Move(At(60, 0));
  Pointer::Release();
  Tap(At(0, 0));
  Tap(At(0, 300));
  EXPECT_EQ(TakeHeard(), "phone:click") << "it lies above everything else";
  World::Pause(false);
  Pointer::Press(At(0, 0));
  World::Pause(true);
  EXPECT_EQ(TakeHeard(), "game:press game:release") << "no click";
  World::Pause(false);
  Tap(At(0, 0));
  EXPECT_EQ(TakeHeard(), "game:press game:release game:click");
}

TEST_F(Touch, ScreenAndWorld) {
  const auto main = Camera::Main();
  struct Case {
    glm::vec3 world;
    glm::vec3 screen;
  };
  const Case cases[] = {
      {{0, 0, 0}, {540, 960, 10}},
      {{0, 5, 0}, {540, 1920, 10}},
      {{-2.8125f, -5, 0}, {0, 0, 10}},
      {{0, 5, 10}, {540, 1440, 20}},
  };
  for (const auto& c : cases) {
    EXPECT_LT(glm::distance(main->WorldToScreen(c.world), c.screen), 0.01f);
    EXPECT_LT(glm::distance(main->ScreenToWorld(c.screen), c.world), 0.01f);
  }
  EXPECT_EQ(main->ScreenToWorld({0, 0, 0}), glm::vec3(0, 0, -10)) << "the camera itself";
  EXPECT_FALSE(glm::any(glm::isnan(main->WorldToScreen({0, 0, -10}))));
}

TEST_F(Touch, ScreensOfOtherShapes) {
  const std::pair<glm::vec2, glm::vec2> cases[] = {
      {{1, 2}, {1080, 2160}}, {{0, 3}, {1080, 2160}}, {{540, 960}, {1080, 1920}}, {{700, 700}, {1920, 1920}}};
  for (const auto& [shape, size] : cases) {
    Camera::SetScreenShape(shape);
    EXPECT_EQ(Camera::ScreenSize(), size);
  }
  World::Step(0.02);
  EXPECT_EQ(canvas->GetSize(), glm::vec2(1920, 1920));
  EXPECT_FLOAT_EQ(canvas->GetWorldCorners()[2].y, 5) << "always 10 world units high";
  canvas->Add<CanvasScaler>();  // of a design of 1080 × 1920, by its width
  World::Step(0.02);
  EXPECT_EQ(canvas->GetSize(), glm::vec2(1080, 1080));
  EXPECT_FLOAT_EQ(canvas->GetWorldCorners()[2].y, 5);
  canvas->Get<CanvasScaler>()->SetMatch(1);
  World::Step(0.02);
  EXPECT_EQ(canvas->GetSize(), glm::vec2(1920, 1920));
  Camera::SetScreenShape({1080, 1920});
}

TEST_F(Touch, Layouts) {
  const auto places = [](const Ref<Object>& parent) {
    std::string text;
    for (int i = 0; i < parent->ChildCount(); ++i) {
      const auto child = parent->GetChild(i);
      const glm::vec3 at = child->GetLocalPosition();
      text += std::to_string(std::lround(at.x)) + "," + std::to_string(std::lround(at.y)) + " ";
    }
    return text;
  };
  const auto row = Put(canvas, {0, 0}, {500, 100});
  for (int i = 0; i < 3; ++i) Put(row, {0, 0}, {100, 50});
  row->Add<RowLayout>()->SetSpacing(10);
  World::Step(0.02);
  EXPECT_EQ(places(row), "-110,0 0,0 110,0 ");
  row->GetChild(0)->SetActive(false);
  row->GetChild(2)->SetSize({200, 50});
  row->Get<RowLayout>()->Recompute();
  EXPECT_EQ(places(row), "-110,0 -105,0 55,0 ");
  row->GetChild(1)->Add<LayoutExempt>();
  World::MarkChanged();
  World::Step(0.02);
  EXPECT_EQ(places(row), "-110,0 -105,0 0,0 ");

  // One that gets its size from another.
  const auto outer = Template::FromText(R"(
    <Object size="600 100">
      <RowLayout stretch="true"/>
      <Object size="50 100"><RowLayout align="1 0.5"/><Object size="20 20"/></Object>
      <Object/>
    </Object>)",
                                        "test.xml")
                         ->Make(canvas);
  World::Step(0.02);
  EXPECT_EQ(places(outer->GetChild(0)), "140,0 ");

  const auto column = Put(canvas, {0, 0}, {500, 500});
  for (int i = 0; i < 2; ++i) Put(column, {0, 0}, {100, 100});
  column->Add<ColumnLayout>();
  const auto grid = Put(canvas, {0, 0}, {250, 250});
  for (int i = 0; i < 3; ++i) Put(grid, {0, 0}, {10, 10});
  grid->Add<GridLayout>();
  World::Step(0.02);
  EXPECT_EQ(places(column), "0,50 0,-50 ");
  EXPECT_EQ(places(grid), "-50,50 50,50 -50,-50 ");
}
