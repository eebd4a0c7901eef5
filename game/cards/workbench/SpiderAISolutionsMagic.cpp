// Two ways to choose the cards of the magic wand. The game itself takes the first ones that it finds.
#include "engine/core/Log.h"
#include "game/cards/model/Table.h"
#include "game/cards/solver/SolutionDefine.h"
#include "game/cards/solver/SpiderAISolutions.h"
#include "game/cards/workbench/CardGroup.h"
#include "game/cards/workbench/MagicData.h"
#include "game/framework/containers/Sort.h"

namespace CardGame::Spider {

using Const::CardCommon::kSuits;
using Const::CardCommon::kValues;

std::shared_ptr<UserStep> SpiderAISolutions::RandomMagic(Table& table) {
  MagicData census;
  census.AddCard(table);
  std::vector<Card*> cards = census.RandCardList();
  return cards.empty() ? nullptr : OnUseMagic_CardList(table, std::move(cards));
}

// Looks for thirteen cards of one suit whose loss hurts least, and leaves alone those that already make up a run of
// another suit. To see what a choice uncovers, it parks the chosen groups in the table's spare pile.
class SpiderAISolutions::MagicPlan {
 public:
  MagicPlan(Table& table, const AIPlayerDefine& define) : m_table(table), m_define(define) { m_table.ClearCardState(); }
  ~MagicPlan() { TakeBack(); }

  // The cards; empty when a value of the suit is nowhere to be found.
  std::vector<Card*> Choose() {
    if (!ChooseSuit()) {
      MagicData touchable;
      touchable.AddCardList(m_table.GetActiveCardList());
      const Card::Suit solidSuit = touchable.GetMaxSuit();
      m_suit = touchable.GetMinSuit();
      SelectMissing(solidSuit, ESearchCardType::FaceUp);
      SelectGroups();
      if (!IsComplete() && m_table.CanCollectCount() == 0) {
        Cancel();
        SelectMissing(solidSuit, ESearchCardType::Active);
        SelectGroups();
      }
    }
    if (!IsComplete()) {
      MarkSolid();
      SelectRest();
    }
    TakeBack();
    return IsComplete() ? std::vector<Card*>(m_selected.begin(), m_selected.end()) : std::vector<Card*>();
  }

 private:
  bool IsComplete() const { return std::count(m_selected.begin(), m_selected.end(), nullptr) == 0; }
  bool IsNothingSelected() const { return std::count(m_selected.begin(), m_selected.end(), nullptr) == kValues; }
  bool IsFree(const Card* card) const {
    return card->eSortType != ECardSortType::Solid && card->eSortType != ECardSortType::Selected &&
           !m_selected[card->value];
  }
  void Select(Card* card) {
    card->eSortType = ECardSortType::Selected;
    m_selected[card->value] = card;
  }

  // A suit that can go while the rest still makes up a run.
  bool ChooseSuit() {
    const bool oneSuit = std::all_of(m_table.cards.begin(), m_table.cards.end(),
                                     [](const Card& card) { return card.suit == Card::Spade; });
    for (int suit = 0; !oneSuit && suit < kSuits; ++suit) {
      m_suit = static_cast<Card::Suit>(suit);
      SelectGroups();
      if (m_table.CanCollectCount() > 0) return true;
      Cancel();
    }
    return false;
  }

  void Park(CardNode base) {
    m_parked.push_back(GetUserStep(m_table.testPile, base));
    m_parked.back()->Apply();
  }

  void TakeBack() {
    for (; !m_parked.empty(); m_parked.pop_back()) m_parked.back()->Revert();
  }

  void Cancel() {
    TakeBack();
    m_selected.fill(nullptr);
    m_table.ClearCardState();
  }

  // Takes touchable groups of the suit, the best first, as long as the table gains by it.
  void SelectGroups() {
    while (true) {
      const int current = CalcTableScore(m_table, m_define);
      const CardGroup* best = nullptr;
      int bestScore = 0;
      const std::vector<CardGroup> groups = m_table.GetActiveCardGroups();
      for (const CardGroup& group : groups) {
        if (group.first->suit != m_suit ||
            !std::all_of(group.cardList.begin(), group.cardList.end(), [this](Card* card) { return IsFree(card); })) {
          continue;
        }
        Park(group.first);
        const int score = CalcTableScore(m_table, m_define);
        m_parked.back()->Revert();
        m_parked.pop_back();
        if (!best || score > bestScore || (score == bestScore && group.cardList.size() > best->cardList.size())) {
          best = &group;
          bestScore = score;
        }
      }
      if (!best || (bestScore <= current && !IsNothingSelected())) return;
      for (Card* card : best->cardList) Select(card);
      Park(best->first);
    }
  }

  // Digs out the values that the solid suit lacks, where only cards that the wand can take lie on them.
  void SelectMissing(Card::Suit solidSuit, ESearchCardType eSearchType) {
    for (const Card::Value value : m_table.GetMissingCardList(solidSuit, eSearchType)) {
      m_table.CalcCardDeepCount();
      std::vector<CardNode> nodes = m_table.GetCardList(solidSuit, value);
      Sort(nodes, [](CardNode a, CardNode b) {
        return std::pair(a->deepIndex, a->deepCount) < std::pair(b->deepIndex, b->deepCount);
      });
      for (const CardNode node : nodes) {
        const std::vector<CardGroup> cover = m_table.GetCardGroups(node);
        if (!CanTake(m_table.GetCoverCards(node))) continue;
        node->eSortType = ECardSortType::Solid;
        for (const CardGroup& group : cover) {
          for (Card* card : group.cardList) Select(card);
          Park(group.first);
        }
        break;
      }
    }
  }

  bool CanTake(const std::vector<Card*>& cards) const {
    std::array<bool, kValues> seen{};
    return std::all_of(cards.begin(), cards.end(), [&](const Card* card) {
      return card->suit == m_suit && IsFree(card) && !std::exchange(seen[card->value], true);
    });
  }

  // The touchable cards that make up whole runs should stay, and what lies on them may rather go.
  void MarkSolid() {
    const int runs = m_table.CanCollectCount();
    const Card::Suit suit = m_table.solidSuit;
    std::vector<CardGroup> groups = m_table.GetActiveCardGroups();
    Sort(groups, [](const CardGroup& a, const CardGroup& b) { return a.cardList.size() > b.cardList.size(); });
    for (int run = 0; run < runs; ++run) {
      std::array<bool, kValues> solid{};
      for (const CardGroup& group : groups) {
        for (Card* card : group.cardList) {
          if (card->suit != suit || card->eSortType == ECardSortType::Solid || solid[card->value]) continue;
          card->eSortType = ECardSortType::Solid;
          solid[card->value] = true;
        }
      }
    }
    const auto isSolid = [](const Card* card) { return card->eSortType == ECardSortType::Solid; };
    for (const CardGroup& group : groups) {
      if (std::none_of(group.cardList.begin(), group.cardList.end(), isSolid)) continue;
      const auto other = std::find_if_not(group.cardList.begin(), group.cardList.end(), isSolid);
      if (other != group.cardList.end()) (*other)->eSortType = ECardSortType::Bye;
    }
  }

  // The values still open, wherever they lie.
  void SelectRest() {
    m_table.CalcCardDeepCount();
    m_table.RefreshCardState();
    MagicData census;
    census.AddCard(m_table);
    for (int value = Card::VK; value >= Card::VA; --value) {
      if (m_selected[value]) continue;
      const std::vector<Card*>& cards = census.GetCardList(m_suit, static_cast<Card::Value>(value));
      const auto rank = [](const Card* card) {
        return std::tuple(card->eSortType, card->iGroupCount, card->iSelectSortValue, -card->deepCount);
      };
      const auto best =
          std::min_element(cards.begin(), cards.end(), [&](const Card* a, const Card* b) { return rank(a) < rank(b); });
      if (best == cards.end()) return;
      Select(*best);
    }
  }

  Table& m_table;
  const AIPlayerDefine& m_define;
  Card::Suit m_suit = Card::Spade;
  std::array<Card*, kValues> m_selected{};  // by value
  UserSteps m_parked;
};

bool SpiderAISolutions::TryAddSolidCards(Table& table, std::map<Card::Value, Card*>& solidCards, Card* card) {
  std::vector<Card*> over = table.GetOverCard(card);
  ECardSortType mark = ECardSortType::Pending;
  if (card->canTouch) {
    mark = ECardSortType::Bye;
    if (over.size() > 1) over.erase(over.begin());
  } else if (card->faceUp) {
    const auto isSolid = [](const Card* cover) { return cover->eSortType == ECardSortType::Solid; };
    if (table.GetCoverCards(card, over) < 0 || std::any_of(over.begin(), over.end(), isSolid)) return false;
  }
  card->eSortType = ECardSortType::Solid;
  solidCards[card->value] = card;
  for (Card* other : over) {
    if (other->eSortType == ECardSortType::None) other->eSortType = mark;
  }
  return true;
}

std::shared_ptr<UserStep> SpiderAISolutions::OnUseMagic_Smart(Table& table) {
  std::vector<Card*> cards = MagicPlan(table, m_define.magicPlayer).Choose();
  if (cards.empty()) {
    engine::Log::Warning("The wand finds no whole suit. table.sid = " + table.GenSid());
    return OnUseMagic(table);
  }
  return OnUseMagic_CardList(table, std::move(cards));
}

}  // namespace CardGame::Spider
