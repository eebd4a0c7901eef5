#pragma once
#include <vector>

#include "engine/draw/pictures/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Many small pictures that fly off, in game time and canvas units. Pairs are the lowest and the highest of what chance
// gives to each.
class ParticleSystem : public Graphic {
 public:
  void Play();  // from the start
  void Stop();  // nothing new; what flies ends its way
  bool IsPlaying() const { return m_playing || !m_particles.empty(); }
  void SetSprite(SpritePtr sprite);

  void Draw(DrawList& list) override;

 protected:
  void OnEnable() override;
  void OnFrame() override;

 private:
  struct Particle {
    glm::vec2 position;
    glm::vec2 velocity;
    float size;
    float angle;  // radians
    float spin;
    float age;
    float life;
  };
  float GetSpread() const;  // times the area's width
  void Emit();

  SpritePtr m_sprite;
  bool m_playsAtOnce = true;  // when it becomes active
  bool m_loop = false;
  float m_steps = 0;  // how often it moves in a second; 0 is with every frame
  float m_duration = 1;
  int m_burst = 0;                // at the start, and at each start of a loop
  float m_rate = 0;               // a second
  glm::vec2 m_area{0, 0};         // where they begin, around the pivot
  bool m_spreads = false;         // as wide as the object where that is wider, and as many more
  glm::vec2 m_direction{0, 360};  // degrees from the right, counter-clockwise
  glm::vec2 m_speed{100, 200};    // a second
  glm::vec2 m_life{0.5f, 1};      // seconds
  glm::vec2 m_size{20, 40};
  float m_endSize = 1;        // times its own size at the end of its life
  glm::vec2 m_spin{0, 0};     // degrees a second
  glm::vec2 m_gravity{0, 0};  // a second, each second
  float m_drag = 0;           // the part of its speed that it loses in a second, from 0 to 1
  float m_fadeIn = 0;         // parts of its life
  float m_fadeOut = 0.5f;
  bool m_playing = false;
  float m_waited = 0;  // since the last step
  float m_time = 0;
  float m_due = 0;
  std::vector<Particle> m_particles;
  FIELDS(m_sprite, m_playsAtOnce, m_loop, m_steps, m_duration, m_burst, m_rate, m_area, m_spreads, m_direction, m_speed,
         m_life, m_size, m_endSize, m_spin, m_gravity, m_drag, m_fadeIn, m_fadeOut)
};

}  // namespace engine
