#pragma once
#include "engine/scene/Component.h"

class TrophyItem;

// The player's trophy, which opens the cabinet of all of them.
class ButtonTrophy : public engine::Component {
 public:
  void SetData(int level);

 protected:
  void OnStart() override;

 private:
  void Open();

  engine::Ref<TrophyItem> m_trophy;
  FIELDS(m_trophy)
  METHODS(Open)
};
