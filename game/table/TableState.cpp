#include "game/table/TableState.h"

#include "game/cards/DataMgr.h"

namespace CardGame {

namespace {

struct CardState {
  int id = 0;
  std::string card;
  bool faceUp = false;
  bool canTouch = false;
  FIELDS(id, card, faceUp, canTouch)
};

// Themes, by name.
struct Looks {
  std::string table;
  std::string effect;
  std::string back;
  std::vector<std::string> faces;  // of each card
  FIELDS(table, effect, back, faces)
};

}  // namespace

void TellLooks(engine::Json& record) {
  const DataMgr& data = *DataMgr::S();
  const auto name = [](const Theme* theme) { return theme ? theme->id : ""; };
  Looks looks{
      name(data.GetUsingTableTheme()), name(data.GetUsingEffectTheme()), name(data.GetUsingCardBackTheme()), {}};
  for (int card = 0; card < Const::CardCommon::kCards; ++card) {
    looks.faces.push_back(name(data.GetUsingCardFaceTheme(card)));
  }
  engine::ToJson(engine::Member(record, "looks"), looks);
}

void TellPile(engine::Json& to, const TableCanvas& table, const Pile& pile) {
  engine::MakeArray(to);
  for (const Card* card : pile.cards) {
    const CardState state{table.GetNumber(*card), card->GetDescription(), card->faceUp, card->canTouch};
    engine::ToJson(engine::Append(to), state);
  }
}

}  // namespace CardGame
