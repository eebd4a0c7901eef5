#include "engine/scene/Object.h"

#include "tests/engine/Probe.h"

namespace engine {
namespace {

using Objects = WorldTest;

bool IsNear(glm::vec3 a, glm::vec3 b) { return glm::distance(a, b) < 1e-3f; }

TEST_F(Objects, KeepTheirPlaceInTheWorldOrTheirLocalValuesUnderANewParent) {
  const auto left = Object::Make("Left");
  left->SetPosition({10, 20, 3});
  left->SetLocalAngles({0, 0, 90});
  left->SetLocalScale({2, 2, 1});
  const auto right = Object::Make("Right");
  right->SetPosition({-5, 0, 0});
  right->SetLocalAngles({0, 180, 30});
  right->SetLocalScale({0.5f, 0.5f, 1});
  const auto child = Object::Make("Child", left);
  child->SetLocalPosition({1, 0, 0});
  EXPECT_TRUE(IsNear(child->GetPosition(), {10, 22, 3}));
  const glm::vec3 tip = child->ToWorld({1, 1, 1});

  child->SetParent(right);
  EXPECT_TRUE(IsNear(child->GetPosition(), {10, 22, 3}));
  EXPECT_TRUE(IsNear(child->ToWorld({1, 1, 1}), tip));
  EXPECT_TRUE(IsNear(child->ToLocal(tip), {1, 1, 1}));
  child->SetParent(left, false);
  EXPECT_NE(child->GetPosition(), glm::vec3(10, 22, 3));
  EXPECT_THROW(left->SetParent(child), Error);
}

TEST_F(Objects, FollowTheirAnchorsWheneverTheyAreRead) {
  const auto parent = Object::Make("Parent");
  parent->SetSize({200, 100});
  const auto child = Object::Make("Child", parent);
  child->SetAnchors({0, 1}, {1, 1});
  child->SetPivot({0, 1});
  child->SetSizeDelta({-20, 30});
  child->SetAnchoredPosition(glm::vec2(10, -5));
  const auto deep = Object::Make("Deep", child);
  deep->SetAnchors({1, 0}, {1, 0});
  EXPECT_EQ(child->GetSize(), glm::vec2(180, 30));
  EXPECT_EQ(deep->GetPosition(), glm::vec3(90, 15, 0));
  parent->SetSize({400, 200});
  parent->SetPivot({0, 0});
  EXPECT_EQ(child->GetSize(), glm::vec2(380, 30));
  EXPECT_EQ(deep->GetPosition(), glm::vec3(390, 165, 0));
  deep->SetPosition({0, 0, 0});
  EXPECT_EQ(deep->GetAnchoredPosition(), glm::vec2(-390, -165));
}

TEST_F(Objects, SurviveAScaleOfZero) {
  const auto flat = Object::Make("Flat");
  flat->SetPosition({7, 0, 0});
  flat->SetLocalScale({0, 1, 1});
  const auto child = Object::Make("Child", flat);
  child->SetPosition({7, 4, 0});
  EXPECT_EQ(child->GetLocalPosition(), glm::vec3(0, 4, 0));
  EXPECT_EQ(flat->ToLocal({9, 4, 0}), glm::vec3(0, 4, 0));
  child->SetParent(nullptr);
  EXPECT_EQ(child->GetLocalScale(), glm::vec3(1, 1, 1));
  child->SetParent(flat);
  flat->SetLocalScale({1, 1, 1});
  EXPECT_EQ(child->GetPosition(), glm::vec3(7, 4, 0));
}

TEST_F(Objects, TellTheAnglesThatWereSetOrThatMakeTheSameTurn) {
  const auto object = Object::Make("Thing");
  object->SetLocalAngles({0, 0, 720});
  EXPECT_EQ(object->GetLocalAngles().z, 720);
  for (const glm::vec3& angles : {glm::vec3(20, 85, -170), glm::vec3(90, 30, 0), glm::vec3(-90, -120, 0)}) {
    object->SetLocalAngles(angles);
    const auto turned = Object::Make("Copy");
    turned->SetLocalRotation(object->GetLocalRotation());
    EXPECT_LT(glm::distance(turned->GetLocalAngles(), angles), 0.1f);
  }
}

TEST_F(Objects, KeepTheOrderOfSiblingsAndAreFoundByNameAndPath) {
  const auto parent = Object::Make("Parent");
  for (const char* name : {"A", "B", "C", "D"}) Object::Make(name, parent);
  const auto order = [&] {
    std::string names;
    for (int i = 0; i < parent->ChildCount(); ++i) names += parent->GetChild(i)->GetName();
    return names;
  };
  parent->Find("A")->SetSiblingIndex(2);
  EXPECT_EQ(order(), "BCAD");
  parent->Find("D")->SetAsFirstSibling();
  EXPECT_EQ(order(), "DBCA");
  parent->Find("B")->SetAsLastSibling();
  parent->Find("C")->SetParent(parent);  // no new one: keeps its order
  EXPECT_EQ(order(), "DCAB");

  Object::Make("Deep", Object::Make("A", parent));
  EXPECT_TRUE(parent->Find("A/Deep"));  // the second A has it
  EXPECT_TRUE(Object::FindInScenes("A/Deep"));
  EXPECT_TRUE(Object::FindInScenes("/Parent/C"));
  EXPECT_FALSE(Object::FindInScenes("/C"));
  parent->Find("C")->SetActive(false);
  EXPECT_FALSE(Object::FindInScenes("C"));
  EXPECT_FALSE(parent->GetChild(9));
}

TEST_F(Objects, MarkTheWorldChangedOnlyWhenSomethingIs) {
  const auto object = Object::Make("Thing");
  object->SetPosition({1, 0, 0});
  World::Step(0.1);
  const unsigned before = World::GetChanges();
  object->SetPosition({1, 0, 0});
  object->SetLocalScale({1, 1, 1});
  object->SetActive(true);
  for (int i = 0; i < 10; ++i) World::Step(0.1);
  EXPECT_EQ(World::GetChanges(), before);
  object->SetPosition({2, 0, 0});
  EXPECT_NE(World::GetChanges(), before);
}

}  // namespace
}  // namespace engine
