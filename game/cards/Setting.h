#pragma once
#include "engine/core/EnumNames.h"

namespace CardGame {

// How the player wants the table.
struct Setting {
  // What a message about changed settings names.
  enum class Type { CardSize, AnimationSpeed, Hand, Hint };
  friend ENUM_NAMES(Type, CardSize, AnimationSpeed, Hand, Hint)

  enum class CardSize { Medium, Large };
  friend ENUM_NAMES(CardSize, Medium, Large)
  enum class AnimationSpeed { Slow, Normal, Fast };
  friend ENUM_NAMES(AnimationSpeed, Slow, Normal, Fast)
  enum class Hand { Left, Right };
  friend ENUM_NAMES(Hand, Left, Right)

  CardSize cardSize = CardSize::Medium;
  AnimationSpeed animationSpeed = AnimationSpeed::Normal;
  Hand hand = Hand::Right;
};

}  // namespace CardGame
