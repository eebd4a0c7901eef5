#include "game/cards/round/SavedRound.h"

#include "engine/core/Error.h"
#include "game/cards/deals/Deal.h"

namespace CardGame::Spider {

namespace {

// Far more than anybody plays, and far from where numbers run over.
constexpr int kHighest = 100'000'000;

struct RangeCheck {
  void operator()(std::string_view name, int value) const { Check(name, value >= -kHighest && value <= kHighest); }
  void operator()(std::string_view name, float value) const { Check(name, value >= 0 && value <= kHighest); }
  template <class T>
  void operator()(std::string_view, const T&) const {}

  static void Check(std::string_view name, bool good) {
    if (!good) throw engine::Error("a saved round can't have this " + std::string(name));
  }
};

struct Stage {
  using Field = int SavedRound::*;
  Field move, card, pile, undo, couldMove;
};

constexpr Stage kStages[] = {
    {&SavedRound::m_move_0, &SavedRound::m_card_0, &SavedRound::m_pile_0, &SavedRound::m_undo_0,
     &SavedRound::m_could_move_0},
    {&SavedRound::m_move_1, &SavedRound::m_card_1, &SavedRound::m_pile_1, &SavedRound::m_undo_1,
     &SavedRound::m_could_move_1},
    {&SavedRound::m_move_2, &SavedRound::m_card_2, &SavedRound::m_pile_2, &SavedRound::m_undo_2,
     &SavedRound::m_could_move_2},
    {&SavedRound::m_move_3, &SavedRound::m_card_3, &SavedRound::m_pile_3, &SavedRound::m_undo_3,
     &SavedRound::m_could_move_3},
    {&SavedRound::m_move_4, &SavedRound::m_card_4, &SavedRound::m_pile_4, &SavedRound::m_undo_4,
     &SavedRound::m_could_move_4},
    {&SavedRound::m_move_5, &SavedRound::m_card_5, &SavedRound::m_pile_5, &SavedRound::m_undo_5,
     &SavedRound::m_could_move_5},
};

}  // namespace

void SavedRound::Check() const {
  engine::VisitFields(*this, RangeCheck{});
  RangeCheck::Check("m_gameMode", !engine::NameOf(m_gameMode).empty());
  RangeCheck::Check("m_status", !engine::NameOf(m_status).empty());
  RangeCheck::Check("m_defaultDatas", IsDeal(m_defaultDatas));
}

void SavedRound::RecordStage(int stage, int moves, int cards, int piles, int undos, int couldMove) {
  const Stage& fields = kStages[stage];
  this->*fields.move = moves;
  this->*fields.card = cards;
  this->*fields.pile = piles;
  this->*fields.undo = undos;
  this->*fields.couldMove = couldMove;
}

}  // namespace CardGame::Spider
