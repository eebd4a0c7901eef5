#pragma once
#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "game/cards/RoundHost.h"
#include "game/shell/sounds/Sounds.h"

enum class HapticType { Tap, Succeed, Error };
ENUM_NAMES(HapticType, Tap, Succeed, Error)

namespace CardGame::Spider {

class Round;

// What the table view asks of the program around it, besides what the rules ask. As it stands it belongs to a table
// that nobody hears, blocks or guides. Whoever shows a table derives from it and puts itself in place.
class TableHost : public RoundHost {
 public:
  ~TableHost() override;

  static TableHost& S();
  // From now on until it is destroyed, or another one comes. The rules ask it too.
  static void Use(TableHost& host);

  virtual void PlaySound(GameSound) {}
  virtual void PlayHaptic(HapticType) {}

  // Covers the screen against touches. Each block is released once; a forced release ends them all.
  virtual void BlockInput(const std::string& key) { static_cast<void>(key); }
  virtual void ReleaseInput(const std::string& key, bool force) {
    static_cast<void>(key);
    static_cast<void>(force);
  }
  virtual int GetOpenedDialogCount() const { return 0; }

  // Whether the deal in play was read from a save.
  virtual bool IsResumedRound() const { return false; }
  // The round in play, or else the one that ended last; none before the first.
  virtual engine::Ref<Round> GetRecordRound() const { return nullptr; }

  // Whether the player has made a first move in this game, ever.
  virtual bool FirstStepGuidePassed() const { return true; }
  virtual void PassFirstStepGuide() {}

  virtual void BeforeWinAnimation() {}
  // How large a win animation of clips is shown. One that begins where the cards lie wants them as they are.
  virtual float GetWinAnimScale() const { return 1; }
};

}  // namespace CardGame::Spider
