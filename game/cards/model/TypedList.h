#pragma once
#include <string>

#include "engine/core/Json.h"
#include "game/cards/model/Numbers.h"

// Lists as saved rounds hold them: each item is an object with one member, named by the number of the item's type.
namespace CardGame {

template <class Item, class Items>
void WriteTypedList(const Items& items, std::string& to) {
  to += '[';
  for (const auto& pointer : items) {
    if (to.back() != '[') to += ',';
    const auto& item = static_cast<const Item&>(*pointer);
    to += "{\"";
    AppendNumber(to, static_cast<int>(item.GetType()));
    to += "\":";
    item.Serialize(to);
    to += '}';
  }
  to += ']';
}

// Calls read(type, data) for each item. Throws engine::Error when this is no such list.
template <class Read>
void ReadTypedList(const engine::Json& list, Read read) {
  if (engine::KindOf(list) != engine::JsonKind::Array)
    throw engine::Error("steps and their changes are saved as lists");
  for (std::size_t i = 0; i < engine::Size(list); ++i) {
    const engine::Json& item = engine::Item(list, i);
    for (std::size_t j = 0; j < engine::Size(item); ++j) {
      const int type = ReadNumber(engine::NameOfItem(item, j));  // first of all: it refuses what is no object
      read(type, engine::Item(item, j));
    }
  }
}

}  // namespace CardGame
