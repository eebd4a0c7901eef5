#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace UI_B {

// A chest that gives the coins of a win once, twice … Its own clips drive it: it lands, counts, and rests.
class ResultChestComponent : public engine::Component {
 public:
  // Calls back once when it has counted to the end, and for the sound of each step before that.
  void SetData(int baseCoins, int nMultiples, engine::Callback<> onAnimatorOver, engine::Callback<> onPlaySound);

 private:
  // --- From the clips
  void AppearOverCallBack();
  void ScaleNumberCallBack(int nScaleTime);  // -1 at the end

  void Show(int times);

  engine::Ref<engine::Text> m_textRewardCount;
  engine::Callback<> m_callBackOnAnimatorOver;
  engine::Callback<> m_callBackOnPlaySound;
  int m_nMultiples = 6;
  int m_baseCoins = 0;
  FIELDS(m_textRewardCount)
  METHODS(AppearOverCallBack, ScaleNumberCallBack)
};

}  // namespace UI_B
