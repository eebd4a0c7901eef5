#pragma once
#include "engine/core/EnumNames.h"
#include "engine/core/Fields.h"

namespace CardGame::Spider {

enum class EAIPlayer { Easy, Standard, Master, Test, Magic = 101, Hint = 201 };
ENUM_NAMES(EAIPlayer, Easy, Standard, Master, Test, Magic, Hint)

// What a table is worth to one way of playing. A weight of 0 leaves its term out.
struct AIPlayerDefine {
  int nMove = 5;         // how deep the look-ahead goes
  int nSelectRange = 1;  // among how many of its first findings it chooses

  int handPileScore = 5000;           // per deal left
  int collectPileScore = 10000000;    // per complete run, collected or not
  int canCollectPileScore = 1000000;  // once, when the touchable cards could form a run
  int unlockedCardScore = 5000;       // per card turned up
  int activeCardScore = 20;           // per touchable card
  int emptyPileScore1 = 50000;        // for the first empty pile,
  int emptyPileScore2 = 25000;        // the second
  int emptyPileScore3 = 12500;        // and the third; more earn nothing
  int orderCardScore = 0;             // per card in order, times its suit's factor
  int orderCardScore_sameSuit = 0;    // per pair of open neighbours that follow in value
  int orderCardScore_diffSuit = 5;
  int disorderScore = 1000;  // taken off per run, and
  int disorderQuardScore = 200;
  int optionScore = 10;  // per step that could be done
  int tcvWeight_linear = 1000;
  int tcvWeight_quadratic = 125;
  int tcvWeight_cubic = 30;
  int tsvWeight = 10;  // against cards that are spread unevenly over the values

  FIELDS(nMove, nSelectRange, handPileScore, collectPileScore, canCollectPileScore, unlockedCardScore, activeCardScore,
         emptyPileScore1, emptyPileScore2, emptyPileScore3, orderCardScore, orderCardScore_sameSuit,
         orderCardScore_diffSuit, disorderScore, disorderQuardScore, optionScore, tcvWeight_linear, tcvWeight_quadratic,
         tcvWeight_cubic, tsvWeight)
};

// How the solver plays and judges. Part of the game's definitions.
class SolutionDefine {
 public:
  // The profile that is chosen for playing by itself.
  const AIPlayerDefine& GetCurPlayerDefine() const { return GetPlayerDefine(eAIPlayer); }
  const AIPlayerDefine& GetPlayerDefine(EAIPlayer player) const;

  bool bLog = false;         // write down what the search finds,
  bool bLogStep = false;     // and every step that it looks at
  int moveRecordCount = 20;  // so many of its last moves the look-ahead doesn't walk back into
  EAIPlayer eAIPlayer = EAIPlayer::Test;

  AIPlayerDefine testPlayer;
  AIPlayerDefine easyPlayer;
  AIPlayerDefine standardPlayer;
  AIPlayerDefine masterPlayer;
  AIPlayerDefine magicPlayer;  // plans for the magic wand
  // Ranks the hints. What counts is how many deals are won by a player who does as he is told: tools/grade measures it.
  AIPlayerDefine hintPlayer = {.handPileScore = 0,
                               .canCollectPileScore = 0,
                               .unlockedCardScore = 0,
                               .activeCardScore = 0,
                               .emptyPileScore1 = 0,
                               .emptyPileScore2 = 0,
                               .emptyPileScore3 = 0,
                               .orderCardScore_diffSuit = 0,
                               .disorderScore = 0,
                               .disorderQuardScore = 0,
                               .optionScore = 50,
                               .tcvWeight_linear = 0,
                               .tcvWeight_quadratic = 5,
                               .tcvWeight_cubic = 0,
                               .tsvWeight = 1250};

  FIELDS(bLog, bLogStep, moveRecordCount, eAIPlayer, testPlayer, easyPlayer, standardPlayer, masterPlayer, magicPlayer,
         hintPlayer)
};

}  // namespace CardGame::Spider
