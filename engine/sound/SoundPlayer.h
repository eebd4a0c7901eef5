#pragma once
#include "engine/sound/Sound.h"

namespace engine {

// One source of sounds. What it plays may overlap, and is stopped, paused and resumed together. Without a sound device
// all of it is silence.
//
// The device is open only while something can be heard, and a while longer: a waiting game costs nothing.
class SoundPlayer {
 public:
  SoundPlayer() = default;
  SoundPlayer(const SoundPlayer&) = delete;
  SoundPlayer& operator=(const SoundPlayer&) = delete;
  ~SoundPlayer() { Stop(); }

  // Once, besides what is playing. A paused player drops it; no sound is silence.
  void Play(const SoundPtr& sound);
  void Stop();
  void Pause();
  void Resume();
  bool IsPaused() const { return m_paused; }
  // For the phone's own: it is heard while the game is paused.
  void SetLivesInPause(bool lives) { m_livesInPause = lives; }
  bool IsPlaying() const;  // also while paused in the middle of a sound

  // Once a frame: opens and closes the device.
  static void Update();

 private:
  struct Device;
  static Device* s_device;  // none until the first sound

  bool IsSilenced() const;

  bool m_paused = false;
  bool m_livesInPause = false;
};

}  // namespace engine
