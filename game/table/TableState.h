#pragma once
#include <string>

#include "engine/core/Json.h"
#include "game/cards/GameTypes.h"
#include "game/cards/model/Pile.h"
#include "game/table/TableCanvas.h"

// For scripts: how a game stands, how its cards lie, and what the table is doing.
namespace CardGame {

void TellLooks(engine::Json& record);

// Without a round it only tells about the table. Gives back the record, for the piles.
template <class Round>
engine::Json& TellRound(engine::Json& into, const TableCanvas& table, const engine::Ref<Round>& round) {
  engine::Json& record = engine::Member(into, "table");
  const auto tell = [&record](const char* name, const auto& value) {
    engine::ToJson(engine::Member(record, name), value);
  };
  tell("status", round ? std::string(engine::NameOf(round->GetStatus())) : "");
  tell("score", round ? round->GetScore() : 0);
  tell("moves", round ? round->GetMoves() : 0);
  tell("seconds", round ? round->GetTimePassed() : 0);
  const AnimationTag tag = table.CurAnimTag();
  tell("animation", tag == AnimationTag::None ? "" : std::string(engine::NameOf(tag)));
  TellLooks(record);
  return record;
}

void TellPile(engine::Json& to, const TableCanvas& table, const Pile& pile);

template <class Piles>
void TellPiles(engine::Json& record, const char* name, const TableCanvas& table, const Piles& piles) {
  engine::Json& list = engine::Member(record, name);
  engine::MakeArray(list);
  for (const Pile& pile : piles) TellPile(engine::Append(list), table, pile);
}

}  // namespace CardGame
