#pragma once
#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"

// Scales its object to its parent: into it, over it, or to its very shape.
class ContentMode : public engine::Component {
 public:
  enum class EnumContentMode { None, ScaleToFill, ScaleAspectFit, ScaleAspectFill };
  friend ENUM_NAMES(EnumContentMode, None, ScaleToFill, ScaleAspectFit, ScaleAspectFill)

  void Layout();

 protected:
  void OnStart() override { Layout(); }

 private:
  EnumContentMode m_contentMode = EnumContentMode::None;
  FIELDS(m_contentMode)
};
