#pragma once
#include <sstream>
#include <string>
#include <vector>

#include "game/klondike/model/Table.h"

namespace CardGame::Solitaire {

// A position written by hand: the cards of a pile from the bottom up, as "#KS 9H 8C", where "#" lies face down. The
// foundations are told by how high each suit is built. All other cards are out of play, on the shuffle's pile, or,
// where no stock is named, in the stock.
struct Position {
  std::vector<std::string> tableau;
  std::string waste = "";
  std::vector<int> foundations = {};
  std::optional<std::string> stock = {};

  std::string GetSnapshot() const {
    std::vector<bool> used(52);
    const auto pileText = [&](const std::string& pile) {
      std::string text;
      std::istringstream names(pile);
      for (std::string name; names >> name;) {
        const bool faceUp = name[0] != '#';
        const std::size_t card = Find(name.substr(!faceUp));
        used[card] = true;
        text += (text.empty() ? "" : ",") + std::to_string(card) + (faceUp ? "-1" : "-0");
      }
      return text;
    };
    std::string text;
    for (std::size_t suit = 0; suit < 4; ++suit) {
      std::string run;
      for (int value = 0; suit < foundations.size() && value < foundations[suit]; ++value) run += Name(suit, value);
      text += pileText(run) + "/";
    }
    text += pileText(waste) + "/";
    const std::string hand = pileText(stock.value_or(""));
    std::string columns;
    for (std::size_t i = 0; i < 7; ++i) columns += pileText(i < tableau.size() ? tableau[i] : "") + "/";
    std::string rest;
    for (std::size_t card = 0; card < 52; ++card) {
      if (!used[card]) rest += "#" + Name(card / 13, static_cast<int>(card % 13));
    }
    rest = pileText(rest);
    return text + (stock ? hand + "/" + columns + rest : rest + "/" + columns);
  }

  static std::size_t Find(const std::string& name) {
    return std::string("SHCD").find(name[1]) * 13 + std::string("A23456789XJQK").find(name[0]);
  }
  static std::string Name(std::size_t suit, int value) {
    return std::string() + "A23456789XJQK"[value] + "SHCD"[suit] + " ";
  }
};

// The other way round, without the cards that are out of play.
inline std::string Names(const Pile& pile) {
  std::string names;
  for (const Card* card : pile.cards) {
    if (!names.empty()) names += ' ';
    if (!card->faceUp) names += '#';
    names += Position::Name(static_cast<std::size_t>(card->suit), card->value).substr(0, 2);
  }
  return names;
}

}  // namespace CardGame::Solitaire
