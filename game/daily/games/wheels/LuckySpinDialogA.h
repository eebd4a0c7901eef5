#pragma once
#include "engine/draw/pictures/Sprite.h"
#include "game/daily/games/wheels/WheelFace.h"
#include "game/shell/ui/BaseDialog.h"

namespace engine {
class Button;
class Image;
class Tween;
}  // namespace engine

namespace UI_B {

// A lucky wheel that the player starts and stops with the same button. What it stops at is his.
class LuckySpinDialogA : public BaseDialog {
 public:
  static void Show() { Open<LuckySpinDialogA>(UIDialogName::FullScreenLuckySpinDialog); }
  // Whether today has another turn.
  static bool IsLuckySpinOn();

 protected:
  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override;
  void Close() override;

 private:
  enum class WheelStatus { Prepare, SpeedUp, LoopRoating, SpeedDown, Stop, Claimed };

  void OnMainButtonClicked();
  void WheelSpeedUpBegan();
  void WheelSpeedUpEnded();
  void WheelSpeedDownBegan();
  void WheelSpeedDownEnded();
  void ShowLight();
  void LiftPrize();
  void Claim();
  void PlayLoop();

  void GrowMainButton(const char* words, engine::Callback<> grown = nullptr);
  void ShrinkMainButton();
  // Changes so many times in some seconds, in turns or all together.
  engine::Ref<engine::Tween> Blink(float times, float seconds, bool inTurns);
  void ShowLamps(int state, bool inTurns);

  engine::Ref<WheelFace> m_wheel;
  engine::Ref<engine::Button> m_buttonMain;
  engine::Ref<engine::Text> m_textMain;
  engine::Ref<engine::Text> m_textCount;
  engine::Ref<engine::Image> m_mask;
  engine::Ref<engine::Image> m_light;
  engine::Ref<engine::Object> m_badgeLayer;
  std::vector<engine::Ref<engine::Image>> m_allLampImages;
  std::vector<engine::SpritePtr> m_allLampSprites;  // of every third lamp and of the others, then the same when lit

  WheelStatus m_wheelStatus = WheelStatus::Prepare;
  float m_wheelCurrentSpeed = 0;             // degrees a second, clockwise
  float m_wheelStopBeganRotation = 0;        // where it began to slow down,
  float m_wheelStopNeededRotationAngle = 0;  // how far it still turns from there,
  float m_wheelStopPassedTime = 0;           // and since when
  int m_bonusIndex = -1;                     // the slot where it stops
  engine::Ref<engine::Tween> m_blinking;
  FIELDS(m_wheel, m_buttonMain, m_textMain, m_textCount, m_mask, m_light, m_badgeLayer, m_allLampImages,
         m_allLampSprites)
  METHODS(OnMainButtonClicked)
};

}  // namespace UI_B
