#pragma once
#include "engine/core/Values.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class InputField;
class Text;
}  // namespace engine

namespace UI_B {

// Begins any season, goes to any of its levels, and shows its news. Seasons change only while the test switch without a
// name is on.
class DebugLevelEvent : public engine::Component {
 protected:
  void OnStart() override;

 private:
  void Refresh();
  void OnGame(int key, const engine::Values& param);

  void Fail();
  void AddTime();
  void AddMoves();
  void Season1();
  void Season2();
  void UnlockAllBadges();
  void SetLevel();
  void NewGame();
  void RemindStart();
  void RemindEnd();
  void EventEnd();
  void ComingSoon();

  engine::Ref<engine::Text> m_txtLevel;    // the level in play
  engine::Ref<engine::Text> m_txtSeasons;  // how many there are
  engine::Ref<engine::InputField> m_inputLevel;
  engine::Ref<engine::Button> m_btnNewGame;
  FIELDS(m_txtLevel, m_txtSeasons, m_inputLevel, m_btnNewGame)
  METHODS(Fail, AddTime, AddMoves, Season1, Season2, UnlockAllBadges, SetLevel, NewGame, RemindStart, RemindEnd,
          EventEnd, ComingSoon)
};

}  // namespace UI_B
