#include "engine/sound/AudioSource.h"

#include "engine/scene/Register.h"

namespace engine {

COMPONENT(AudioSource)

void AudioSource::PlayOneShot(const SoundPtr& sound) {
  if (isSilent()) return;
  m_player.SetLivesInPause(GetObject()->LivesInPause());
  m_player.Play(sound);
}

}  // namespace engine
