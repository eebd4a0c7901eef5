#pragma once
#include <cstdint>

namespace engine {

// The time of frames. Sampled once a frame; a test steps it by hand.
class Clock {
 public:
  // Begins the next frame. In a pause game time stands still, but the frame has its length for those who live on.
  static void Advance(double seconds, bool paused = false);

  // Seconds since the start, and of the last frame. Game time obeys the scale.
  static double GameTime() { return s_game; }
  static double RealTime() { return s_real; }
  static float DeltaTime() { return s_delta; }
  static float RealDeltaTime() { return s_realDelta; }
  static std::int64_t FrameCount() { return s_frames; }

  static float GetScale() { return s_scale; }
  static void SetScale(float scale) { s_scale = scale; }

  static void Reset();

  // Frames are counted out by a test or a script, and don't follow the time that passes.
  static inline bool s_isStepped = true;

 private:
  static inline double s_game = 0;
  static inline double s_real = 0;
  static inline float s_delta = 0;
  static inline float s_realDelta = 0;
  static inline float s_scale = 1;
  static inline std::int64_t s_frames = 0;
};

// A date and a time of day.
struct DateTime {
  int year = 1970;
  int month = 1;  // 1 to 12
  int day = 1;
  int hour = 0;
  int minute = 0;
  int second = 0;
  bool isUtc = false;  // otherwise as the clock on the wall shows it

  friend bool operator==(const DateTime&, const DateTime&) = default;
};

// Dates and the time zone. All counts are seconds since 1970-01-01 00:00, in UTC or as the clock on the wall shows it.
class Calendar {
 public:
  static double UnixTime();
  static double LocalTime() { return ToLocal(UnixTime()); }
  static double ToLocal(double unixTime);
  static double ToUnix(double localTime);

  static DateTime Split(double seconds);
  static double Join(const DateTime& date);
  // 0 is Sunday.
  static int WeekDay(double seconds);

  // Sets the wall clock; it then goes on with the frames' real time, so that a stepped run has stepped dates too.
  static void SetLocalTime(double localTime);
  // Back to the system's time.
  static void Reset();
};

}  // namespace engine
