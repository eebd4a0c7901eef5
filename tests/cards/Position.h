#pragma once
#include <sstream>
#include <string>
#include <vector>

#include "game/cards/RoundHost.h"
#include "game/cards/round/Round.h"

namespace CardGame::Spider {

// A position written by hand: for each tableau pile its cards from the bottom up, as "#KS !9H 8C": "#" lies face down,
// "!" is open but not touchable. The stock's piles are named the same way. All other cards lie on the first collection
// pile.
struct Position {
  std::vector<std::string> tableau;
  std::vector<std::string> stock = {};
  GameMode mode = GameMode::FourSuit;

  std::string GetSnapshot() const {
    Table table({}, mode);
    std::vector<bool> used(table.cards.size());
    const auto pileText = [&](const std::vector<std::string>& piles, std::size_t index) {
      std::string text;
      std::istringstream names(index < piles.size() ? piles[index] : "");
      for (std::string name; names >> name;) {
        const bool faceUp = name[0] != '#';
        const bool canTouch = faceUp && name[0] != '!';
        if (!canTouch) name.erase(0, 1);
        const auto value = std::string("A23456789XJQK").find(name[0]);
        const auto suit = std::string("SHCD").find(name[1]);
        std::size_t id = 0;
        while (id < used.size() && (used[id] || table.cards[id].value != static_cast<int>(value) ||
                                    table.cards[id].suit != static_cast<int>(suit))) {
          ++id;
        }
        if (id == used.size()) throw engine::Error("the deck has no other " + name);
        used[id] = true;
        text += (text.empty() ? "" : ",") + std::to_string(faceUp) + "-" + std::to_string(canTouch) + "-" +
                std::to_string(id);
      }
      return text + "/";
    };
    std::string regular;
    for (std::size_t i = 0; i < 5; ++i) regular += pileText(stock, i);
    for (std::size_t i = 0; i < 10; ++i) regular += pileText(tableau, i);
    return CollectionText(table, used) + regular;
  }

  // As a saved round; the level is one of an event.
  SavedRound GetSave(const EventLevelCfg& level = {}) const {
    SavedRound saved;
    saved.m_gameMode = mode;
    saved.m_status = RoundStatus::Playing;
    for (std::size_t i = 0; i < saved.m_defaultDatas.size(); ++i) {
      saved.m_defaultDatas[i] = static_cast<std::uint8_t>(i);
    }
    saved.m_tableSnapshot = GetSnapshot();
    saved.m_levelData.levelCfg = level;
    return saved;
  }

  // In play.
  std::unique_ptr<Round> GetRound(const EventLevelCfg& level = {}) const { return Resume(GetSave(level)); }

  static std::unique_ptr<Round> Resume(SavedRound record) {
    auto round = std::make_unique<Round>();
    round->InitDataBySavedObj(*Round::FromRecord(std::move(record)));
    return round;
  }
  static std::unique_ptr<Round> Resume(const std::string& json) {
    SavedRound record;
    engine::FromText(json, record);
    return Resume(std::move(record));
  }

 private:
  static std::string CollectionText(const Table& table, std::vector<bool>& used) {
    std::vector<std::string> piles(8);
    std::size_t filled = 0;
    const auto take = [&](std::string& pile, auto wanted) {
      for (const Card& card : table.cards) {
        if (used[card.cardID] || !wanted(card)) continue;
        used[card.cardID] = true;
        pile += (pile.empty() ? "1-1-" : ",1-1-") + std::to_string(card.cardID);
        return true;
      }
      return false;
    };
    for (int suit = 0; suit < 4; ++suit) {
      for (;;) {
        std::vector<bool> before = used;
        std::string run;
        int value = 0;
        while (value < 13 && take(run, [&](const Card& card) { return card.suit == suit && card.value == value; })) {
          ++value;
        }
        if (value < 13) {
          used = std::move(before);
          break;
        }
        piles[filled++] = run;
      }
    }
    while (take(piles[0], [](const Card&) { return true; })) {
    }
    std::string text;
    for (const std::string& pile : piles) text += pile + '/';
    return text;
  }
};

// Notes what the rules ask for.
struct TestHost : RoundHost {
  TestHost() { Use(*this); }

  void SaveGame(bool bForce) override { saves += bForce ? 'F' : 's'; }
  void OnGameDie() override { ++dies; }
  void OnEventComplete(ERoundGoalType goal) override { completed.push_back(goal); }
  void RefreshMoveCallback() override { ++refreshes; }
  bool IsEventsMode() const override { return eventsMode; }
  bool FirstLevelGuidePassed() const override { return guidePassed; }
  bool IsTesting() const override { return testOn; }

  std::string saves;  // F for a forced one
  int dies = 0;
  int refreshes = 0;
  std::vector<ERoundGoalType> completed;
  bool eventsMode = false;
  bool guidePassed = false;
  bool testOn = false;
};

}  // namespace CardGame::Spider
