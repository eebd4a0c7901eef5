#pragma once
#include <deque>

namespace BV {

enum class FPSLevel { Background, SavePower, Bad, Low, Normal, Great };

// How many frames a second are drawn: of the moment, of the last 20 seconds and of a longer while.
class FPSInfo {
 public:
  // Once a frame, with its real seconds.
  void Update(float seconds);

  float GetFps() const { return m_fps.value; }
  float GetStableFps() const { return m_stable.value; }
  float GetFilteredFps() const;
  FPSLevel GetFpsLevel() const;

 private:
  static constexpr float kTargetFps = 60;

  // Counts frames until so many seconds are full.
  struct Rate {
    bool Add(float frame);
    float interval;
    float seconds = 0;
    int frames = 0;
    float value = kTargetFps;
  };

  Rate m_fps{0.7f};
  Rate m_stable{8};
  std::deque<float> m_recorded;  // the last ones of the moment
};

}  // namespace BV
