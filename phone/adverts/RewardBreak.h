#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
class Button;
class Image;
class Text;
}  // namespace engine

namespace phone {

// A few seconds of rest that earn a reward, where other phones show an advert. It counts by itself, in the pause of the
// game, and whoever doesn't want to wait can leave without the reward.
class RewardBreak : public engine::Component {
 public:
  static void Show(engine::Callback<bool> ended);  // whether the player waited to the end

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  void Leave();
  engine::Routine Close();

  engine::Ref<engine::Image> m_ring;
  engine::Ref<engine::Text> m_seconds;
  engine::Ref<engine::Button> m_buttonLeave;
  engine::Ref<engine::AudioSource> m_sound;
  float m_length = 5;
  float m_passed = 0;
  bool m_waited = false;
  engine::Callback<bool> m_ended;
  FIELDS(m_ring, m_seconds, m_buttonLeave, m_sound, m_length)
};

}  // namespace phone
