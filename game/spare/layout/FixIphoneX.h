#pragma once
#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"

// Moves its object out of what is cut out of the screen.
class FixIphoneX : public engine::Component {
 public:
  enum class FixType { Bottom, Top, Full, TopFill };  // TopFill reaches up behind it
  friend ENUM_NAMES(FixType, Bottom, Top, Full, TopFill)

 protected:
  void OnStart() override;

 private:
  FixType m_fixType = FixType::Bottom;
  FIELDS(m_fixType)
};
