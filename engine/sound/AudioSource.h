#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/SoundPlayer.h"

namespace engine {

// A source of sounds on an object. Ends with it.
class AudioSource : public Component {
 public:
  // Once, besides what is playing. Dropped while the source is paused.
  void PlayOneShot(const SoundPtr& sound);
  void Stop() { m_player.Stop(); }
  void Pause() { m_player.Pause(); }
  void Resume() { m_player.Resume(); }
  bool IsPlaying() const { return m_player.IsPlaying(); }
  // Asked before any source begins a sound.
  static inline bool (*isSilent)() = [] { return false; };

 protected:
  void OnDestroy() override { m_player.Stop(); }

 private:
  SoundPlayer m_player;
};

}  // namespace engine
