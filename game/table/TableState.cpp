#include "game/table/TableState.h"

#include "game/cards/DataMgr.h"
#include "game/cards/round/Round.h"
#include "game/table/SpiderTableCanvas.h"

namespace CardGame::Spider {

namespace {

struct CardState {
  int id = 0;
  std::string card;
  bool faceUp = false;
  bool canTouch = false;
  FIELDS(id, card, faceUp, canTouch)
};
using PileState = std::vector<CardState>;

// Themes, by name.
struct Looks {
  std::string table;
  std::string effect;
  std::string back;
  std::vector<std::string> faces;  // of each card
  FIELDS(table, effect, back, faces)
};

struct TableState {
  std::string status;
  int score = 0;
  int moves = 0;
  int seconds = 0;
  std::string animation;
  bool isBlocked = false;
  Looks looks;
  std::vector<PileState> tableau;
  std::vector<PileState> stock;
  std::vector<PileState> collection;
  FIELDS(status, score, moves, seconds, animation, isBlocked, looks, tableau, stock, collection)
};

}  // namespace

template <class Piles>
static std::vector<PileState> TellPiles(const Piles& piles) {
  std::vector<PileState> told;
  for (const auto& pile : piles) {
    auto& cards = told.emplace_back();
    for (const auto* card : pile.cards) {
      cards.push_back({card->cardID, card->GetDescription(), card->faceUp, card->canTouch});
    }
  }
  return told;
}

static Looks TellLooks() {
  const DataMgr& data = *DataMgr::S();
  const auto name = [](const Theme* theme) { return theme ? theme->id : ""; };
  Looks looks{
      name(data.GetUsingTableTheme()), name(data.GetUsingEffectTheme()), name(data.GetUsingCardBackTheme()), {}};
  for (int card = 0; card < Const::CardCommon::kCards; ++card) {
    looks.faces.push_back(name(data.GetUsingCardFaceTheme(card)));
  }
  return looks;
}

void TellTable(const SpiderTableCanvas& table, const engine::Ref<Round>& round, bool isBlocked, engine::Json& into) {
  TableState state;
  if (table.CurAnimTag() != AnimationTag::None) state.animation = engine::NameOf(table.CurAnimTag());
  state.isBlocked = isBlocked;
  state.looks = TellLooks();
  if (round) {
    state.status = engine::NameOf(round->GetStatus());
    state.score = round->GetScore();
    state.moves = round->GetMoves();
    state.seconds = round->GetTimePassed();
    state.tableau = TellPiles(round->GetTable()->tableau.piles);
    state.stock = TellPiles(round->GetTable()->hand.piles);
    state.collection = TellPiles(round->GetTable()->collection.piles);
  }
  engine::ToJson(engine::Member(into, "table"), state);
}

}  // namespace CardGame::Spider
