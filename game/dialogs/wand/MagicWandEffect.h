#pragma once
#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

namespace UI_B {

// The wand's own motion, whose clip tells when it knocks and when it is over.
class MagicWandBehaviour : public engine::Component {
 public:
  engine::Callback<> knockOnCallback;
  engine::Callback<> destoryCallback;

 private:
  void OnMagicWandKnock() { knockOnCallback(); }
  void OnMagicWandOver() { destoryCallback(); }
  METHODS(OnMagicWandKnock, OnMagicWandOver)
};

// A wand that knocks on a card of the table. Calls back at the knock.
class MagicWandEffect : public engine::Component {
 public:
  static void Show(glm::vec3 position, engine::Callback<> finishedCallback);

 protected:
  void OnStart() override;

 private:
  void Knock();

  engine::Ref<engine::Object> m_goEffect;
  engine::Ref<MagicWandBehaviour> m_magicWand;
  glm::vec3 m_position{0, 0, 0};
  engine::Callback<> m_finishedCallback;
  FIELDS(m_goEffect, m_magicWand)
};

}  // namespace UI_B
