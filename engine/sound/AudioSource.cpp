#include "engine/sound/AudioSource.h"

#include "engine/scene/Register.h"

namespace engine {

COMPONENT(AudioSource)

void AudioSource::PlayOneShot(const SoundPtr& sound, float volume) {
  if (isSilent()) return;
  m_player.SetLivesInPause(GetObject()->LivesInPause());
  m_player.Play(sound, volume * m_volume);
}

}  // namespace engine
