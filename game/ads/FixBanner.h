#pragma once
#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"

// Leaves room for the banner: what fills the whole height shrinks, and what stands at the bottom moves up.
class FixBanner : public engine::Component {
 public:
  enum class BannerPosition { Top, Bottom };
  friend ENUM_NAMES(BannerPosition, Top, Bottom)

 protected:
  void OnStart() override;

 private:
  BannerPosition bannerPosition = BannerPosition::Bottom;
  FIELDS(bannerPosition)
};
