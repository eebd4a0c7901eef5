#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Group;
class Image;
class Slider;
class Text;
}  // namespace engine

// How far a level has brought the player towards the next medal of the season.
class LevelEventsResult : public engine::Component {
 public:
  void Play(float delay);  // in seconds
  bool IsPlaying() const { return m_bPlayAnim; }
  void StopEventAnim();  // shows at once where it leads
  void Skip();           // the same for a player, who has to see a medal first

 private:
  // The levels from one medal to the next, and those of them that are won.
  struct Stretch {
    int done = 0;
    int all = 0;
  };

  engine::Routine Advance(float delay);
  void ShowMedal(int level);
  void ShowProgress(int done, int all);
  static Stretch GetStretch();
  void BeginStretch();
  void HideMedal();

  engine::Ref<engine::Text> m_textEventsLevel;
  engine::Ref<engine::Slider> m_slider;
  engine::Ref<engine::Text> m_textProgress;
  engine::Ref<engine::Text> m_textBadge;
  engine::Ref<engine::Image> m_imageMedal;
  engine::Ref<engine::Group> m_goMedal;  // shows it large when it is won
  engine::Ref<engine::Image> m_imageReward;
  bool m_bPlayAnim = false;
  FIELDS(m_textEventsLevel, m_slider, m_textProgress, m_textBadge, m_imageMedal, m_goMedal, m_imageReward)
};
