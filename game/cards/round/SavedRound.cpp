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

struct IntSetter {
  std::string name;
  int value;

  void operator()(std::string_view field, int& number) const {
    if (field == name) number = value;
  }
  template <class T>
  void operator()(std::string_view, T&) const {}
};

}  // namespace

void SavedRound::Check() const {
  engine::VisitFields(*this, RangeCheck{});
  RangeCheck::Check("m_gameMode", !engine::NameOf(m_gameMode).empty());
  RangeCheck::Check("m_status", !engine::NameOf(m_status).empty());
  RangeCheck::Check("m_defaultDatas", IsDeal(m_defaultDatas));
}

void SavedRound::RecordStage(int stage, int moves, int cards, int piles, int undos, int couldMove) {
  const auto set = [&](const char* name, int value) {
    engine::VisitFields(*this, IntSetter{name + std::to_string(stage), value});
  };
  set("m_move_", moves);
  set("m_card_", cards);
  set("m_pile_", piles);
  set("m_undo_", undos);
  set("m_could_move_", couldMove);
}

}  // namespace CardGame::Spider
