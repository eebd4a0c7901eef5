#include "game/cards/round/SavedRound.h"

#include "game/cards/deals/Deal.h"
#include "game/cards/round/RecordCheck.h"

namespace CardGame::Spider {

namespace {
struct Stage {
  using Field = int SavedRound::*;
  Field move, card, pile, undo, couldMove;
};
}  // namespace

static constexpr Stage kStages[] = {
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

void SavedRound::Check() const {
  CheckNumbers(*this);
  CheckSaved("m_gameMode", !engine::NameOf(m_gameMode).empty());
  CheckSaved("m_status", !engine::NameOf(m_status).empty());
  CheckSaved("m_defaultDatas", IsDeal(m_defaultDatas));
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
