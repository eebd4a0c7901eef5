#include "game/daily/games/wheels/LuckySpinDialogA.h"

#include "engine/core/Clock.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "game/ads/ADMgr.h"
#include "game/ads/shop/EarnCoins.h"
#include "game/analytics/VoStaRecord.h"
#include "game/data/DataMgr.h"
#include "game/data/S3Config.h"
#include "game/data/events/TAEvents.h"
#include "game/data/records/AdInfo.h"
#include "game/framework/Utils.h"
#include "game/shell/sounds/SFXMgr.h"
#include "game/shell/ui/ControlBlock.h"

using engine::Bind;
using engine::Ease;

namespace UI_B {

COMPONENT(LuckySpinDialogA)

static constexpr WheelFace::Numbers kBonusNum{50, 75, 100, 150, 200};
static constexpr WheelFace::Numbers kWeights{20, 60, 15, 3, 2};
static constexpr float kWheelMaxSpeed = 180;
static constexpr float kSpeedUpDuration = 0.8f;
static constexpr glm::vec3 kGone{0, 0, 1};
static constexpr int kPlace = VoStaRecord::ad_inter_luckySpin;

bool LuckySpinDialogA::IsLuckySpinOn() {
  const auto& data = *DataMgr::S();
  return data.adInfo->todayLuckySpinCount < data.s3Config->GetOneDayMaxLuckySpinCount() &&
         ADMgr::S()->IsPaidFor(kPlace);
}

void LuckySpinDialogA::OnStart() {
  m_wheel->ShowPrizes(kBonusNum);
  const int most = DataMgr::S()->s3Config->GetOneDayMaxLuckySpinCount();
  const int left = most - DataMgr::S()->adInfo->todayLuckySpinCount;
  m_textCount->SetText("(" + std::to_string(left) + "/" + std::to_string(most) + ")");
  Blink(2, 1, true)->SetLoops(-1);
}

void LuckySpinDialogA::OnDestroy() {
  if (m_wheelStatus == WheelStatus::SpeedUp || m_wheelStatus == WheelStatus::LoopRoating) SFXMgr::S()->Stop();
}

// What has been won can't be left behind.
void LuckySpinDialogA::Close() { m_wheelStatus < WheelStatus::Stop ? BaseDialog::Close() : Claim(); }

void LuckySpinDialogA::OnMainButtonClicked() {
  if (m_wheelStatus == WheelStatus::Prepare) {
    SFXMgr::S()->Basic(BasicSound::Tap);
    m_textCount->GetObject()->SetActive(false);
    ShrinkMainButton();
    m_blinking->Kill();
    ShowLamps(1, false);
    CallLater(Bind<&LuckySpinDialogA::WheelSpeedUpBegan>(this), 0.5f);
  } else if (m_wheelStatus == WheelStatus::LoopRoating) {
    ShrinkMainButton();
    WheelSpeedDownBegan();
  } else if (m_wheelStatus == WheelStatus::Stop) {
    Claim();
  }
}

// --- The wheel

void LuckySpinDialogA::WheelSpeedUpBegan() {
  m_wheelStatus = WheelStatus::SpeedUp;
  CallLater(Bind<&LuckySpinDialogA::PlayLoop>(this), 0.8f, 0.3f);
  engine::Count(this, 0, kWheelMaxSpeed, kSpeedUpDuration,
                Bind(this, [this](float speed) { m_wheelCurrentSpeed = speed; }))
      ->SetEase(Ease::InCirc)
      ->OnComplete(Bind<&LuckySpinDialogA::WheelSpeedUpEnded>(this));
}

void LuckySpinDialogA::PlayLoop() { SFXMgr::S()->Effect(EffectSound::SpinLoop); }

void LuckySpinDialogA::WheelSpeedUpEnded() {
  m_wheelStatus = WheelStatus::LoopRoating;
  GrowMainButton("Stop");
}

// Always clockwise, by more than half a turn and at most one and a half.
void LuckySpinDialogA::WheelSpeedDownBegan() {
  m_wheelStatus = WheelStatus::SpeedDown;
  CancelCall(Bind<&LuckySpinDialogA::PlayLoop>(this));
  SFXMgr::S()->Stop();
  SFXMgr::S()->Effect(EffectSound::SpinStop);
  m_bonusIndex = WheelFace::Pick(kWeights);
  m_wheelStopBeganRotation = m_wheel->GetObject()->GetLocalAngles().z;
  const float target = static_cast<float>(m_bonusIndex) * WheelFace::kSlotAngle;
  float way = std::remainder(target - m_wheelStopBeganRotation, 360.0f);
  if (way > 0) way -= 360;
  if (way > -180) way -= 360;
  m_wheelStopNeededRotationAngle = way;
}

void LuckySpinDialogA::OnFrame() {
  const float seconds = engine::Clock::DeltaTime();
  const auto turnTo = [this](float angle) { m_wheel->GetObject()->SetLocalAngles({0, 0, angle}); };
  if (m_wheelStatus == WheelStatus::SpeedUp || m_wheelStatus == WheelStatus::LoopRoating) {
    turnTo(m_wheel->GetObject()->GetLocalAngles().z - m_wheelCurrentSpeed * seconds);
  } else if (m_wheelStatus == WheelStatus::SpeedDown) {
    const float length = -2 * m_wheelStopNeededRotationAngle / kWheelMaxSpeed;
    const float passed = std::min(length, m_wheelStopPassedTime += seconds);
    turnTo(m_wheelStopBeganRotation + (passed / length / 2 - 1) * passed * kWheelMaxSpeed);
    if (passed == length) WheelSpeedDownEnded();
  }
}

// --- What it has brought

void LuckySpinDialogA::WheelSpeedDownEnded() {
  m_wheelStatus = WheelStatus::Stop;
  Blink(6, 2, false);
  ShowLight();
  LiftPrize();
  GrowMainButton("Claim", Bind(this, [] {
                   TAData::Event::Send(TAData::Event::ad_should_show{kPlace, "fullscreen"});
                   ADMgr::S()->QueryForInterstitial(kPlace);
                   ADMgr::S()->ShowInterstitialAD(kPlace, 0.3f);
                 }));
}

void LuckySpinDialogA::ShowLight() {
  m_mask->GetObject()->SetActive(true);
  m_mask->SetAlpha(0);
  engine::FadeTo(m_mask, 0.75f, 0.3f);
  const auto light = m_light->GetObject();
  light->SetActive(true);
  light->SetLocalScale(kGone);
  m_light->SetAlpha(0);
  engine::ScaleTo(light, {2.5f, 2.5f, 1}, 0.5f)->SetDelay(0.3f)->SetEase(Ease::InSine);
  engine::FadeTo(m_light, 0.7f, 0.8f)->SetDelay(0.3f);
}

// In a curve from its slice to the light.
void LuckySpinDialogA::LiftPrize() {
  const auto prize = m_wheel->GetPrize(m_bonusIndex);
  m_badgeLayer->SetActive(true);
  prize->SetParent(m_badgeLayer);
  const glm::vec3 scale = prize->GetLocalScale();
  const glm::vec3 from = prize->GetPosition();
  const glm::vec3 to = m_light->GetObject()->GetPosition();
  engine::Count(this, 0, 1, 0.6f,
                Bind(this,
                     [=](float t) {
                       prize->SetPosition(Utils::CalculateBezierPoint(t, from, from + glm::vec3(-0.5f, 0.5f, 0),
                                                                      from + glm::vec3(-0.5f, -1, 0), to));
                       prize->SetLocalScale(scale * glm::vec3(1 + t / 2, 1 + t / 2, 1));
                     }))
      ->SetEase(Ease::InQuad);
}

void LuckySpinDialogA::Claim() {
  if (std::exchange(m_wheelStatus, WheelStatus::Claimed) == WheelStatus::Claimed) return;
  SFXMgr::S()->Basic(BasicSound::Tap);
  ShrinkMainButton();
  engine::Tween::KillOf(m_light);
  engine::FadeTo(m_light, 0, 0.2f);
  engine::ScaleTo(m_badgeLayer, kGone, 0.2f);
  ++DataMgr::S()->adInfo->todayLuckySpinCount;
  EarnCoins(kBonusNum[static_cast<std::size_t>(m_bonusIndex)]);
  ControlBlock::Show(nullptr, "LuckySpinDialog.AutoCloseSelf", false, this);
  CallLater(Bind<&LuckySpinDialogA::Leave>(this), 1.2f);
}

// --- Button and lamps

void LuckySpinDialogA::GrowMainButton(const char* words, engine::Callback<> grown) {
  m_textMain->SetKey(words);
  const auto button = m_buttonMain->GetObject();
  engine::Tween::KillOf(button);
  engine::ScaleTo(button, {1, 1, 1}, 0.5f)->SetEase(Ease::OutBack)->OnComplete(Bind(this, [this, grown] {
    m_buttonMain->SetInteractable(true);
    grown();
  }));
}

void LuckySpinDialogA::ShrinkMainButton() {
  m_buttonMain->SetInteractable(false);
  const auto button = m_buttonMain->GetObject();
  engine::Tween::KillOf(button);
  engine::ScaleTo(button, kGone, 0.25f)->SetEase(Ease::InCirc);
}

engine::Ref<engine::Tween> LuckySpinDialogA::Blink(float times, float seconds, bool inTurns) {
  m_blinking =
      engine::Count(this, 0, times, seconds,
                    Bind(this, [this, inTurns](float value) { ShowLamps(static_cast<int>(value) % 2, inTurns); }));
  m_blinking->SetEase(Ease::Linear);
  return m_blinking;
}

void LuckySpinDialogA::ShowLamps(int state, bool inTurns) {
  for (std::size_t i = 0; i < m_allLampImages.size(); ++i) {
    const bool isLit = inTurns ? static_cast<int>(i % 2) == state : state == 1;
    m_allLampImages[i]->SetSprite(m_allLampSprites[(i % 3 == 0 ? 0 : 1) + (isLit ? 2 : 0)]);
  }
}

}  // namespace UI_B
