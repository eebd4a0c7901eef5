#pragma once
#include <string>

#include "engine/scene/Component.h"

class PlayerBackupData;

namespace engine {
class Text;
}

namespace UI_B {

// One of two states of the progress.
class CloudBackUp_DataChooseCell : public engine::Component {
 public:
  // What a player knows a state of his progress by.
  struct Progress {
    std::string coin = "0";
    std::string level = "1";
    std::string eventBadge = "0";

    Progress() = default;
    // Whatever the snapshot doesn't have is as for a new player.
    explicit Progress(const PlayerBackupData& data);
  };

  void SetData(const Progress& progress);
  void SetSelete(bool select);

 private:
  engine::Ref<engine::Text> m_textCoins;
  engine::Ref<engine::Text> m_textLevel;
  engine::Ref<engine::Text> m_textEventBadge;
  engine::Ref<engine::Object> m_objSelect;
  FIELDS(m_textCoins, m_textLevel, m_textEventBadge, m_objSelect)
};

}  // namespace UI_B
