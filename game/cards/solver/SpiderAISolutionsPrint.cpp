// What the developer panel writes to the log.
#include "engine/core/Log.h"
#include "game/cards/model/SpiderOperation.h"
#include "game/cards/model/Table.h"
#include "game/cards/solver/SolutionDefine.h"
#include "game/cards/solver/SpiderAISolutions.h"
#include "game/cards/solver/TCVData.h"

namespace CardGame::Spider {

using engine::Log;

static std::string Name(auto value) { return std::string(engine::NameOf(value)); }

static std::string DescribeTop(const Pile& pile, const std::string& pileName, const std::string& cardName) {
  const Card* card = pile.GetTopCard();
  if (!card) return {};
  return pileName + ".index = " + std::to_string(pile.index) + " " + cardName + ".suit = " + Name(card->suit) + " " +
         cardName + ".value = " + Name(card->value);
}

// The moves of a step, by the cards that now lie on top.
static std::string DescribeMoves(const Operations& operations) {
  std::string text;
  for (const auto& operation : operations) {
    for (const OperationPileTrans* move : FindMoves<SpiderOperation>(*operation)) {
      text += DescribeTop(*move->from, "fromPile", "fromCard") + " moveLength = " + std::to_string(move->moveLength) +
              " " + DescribeTop(*move->to, "toPile", "toCard") + " / ";
    }
  }
  return text;
}

static std::string DescribeHistory(const std::vector<SolutionData>& all, const SolutionData& last) {
  constexpr int kShown = 6;
  std::string text = "scoreHistory";
  const SolutionData* data = &last;
  for (int i = 0; i < kShown; ++i) {
    text += " " + Name(data->step->solutionType) + " score:" + std::to_string(data->score) + ",";
    if (data->parent < 0) break;
    data = &all[static_cast<std::size_t>(data->parent)];
  }
  return text;
}

void SpiderAISolutions::PrintAllOptions(Table& table) {
  const std::vector<SolutionData> all = GetPredictSolutionList(table, m_define.GetCurPlayerDefine());
  Log::Info("===== PrintAllOptions ===== leafDataList.Count = " + std::to_string(all.size()));
  for (const SolutionData& data : all) {
    if (m_define.bLogStep) {
      const int parentScore = data.parent < 0 ? 0 : all[static_cast<std::size_t>(data.parent)].score;
      Log::Info("----- step ----- solutionType = " + Name(data.step->solutionType) +
                " score = " + std::to_string(data.score) + " nMove = " + std::to_string(data.nMove) +
                " parentScore = " + std::to_string(parentScore) + " sid = " + data.sid);
    }
    if (m_define.bLog) {
      if (data.step->solutionType != UserSolutionType::Draw) Log::Info(DescribeMoves(data.step->operations));
      Log::Info(DescribeHistory(all, data));
    }
  }
}

template <class T>
static std::string DescribeSuits(const std::array<T, 4>& values) {
  std::string text;
  for (std::size_t suit = 0; suit < values.size(); ++suit) {
    text += Name(static_cast<Card::Suit>(suit)) + ":" + std::to_string(values[suit]) + " ";
  }
  return text;
}

void SpiderAISolutions::PrintCards(Table& table) const {
  Log::Info("===== PrintCards ===== ");
  Log::Info(DescribeSuits(table.GetSuitOrderCountDic()));
  Log::Info(DescribeSuits(table.GetSuitScoreDic()));
}

void SpiderAISolutions::PrintCurScore(Table& table) const {
  Log::Info("CurScore = " + std::to_string(CalcTableScore(table, m_define.GetCurPlayerDefine())));
  Log::Info("tcvData.disorderCount = " + std::to_string(table.CalcTotalConnectValue().disorderCount));
}

void SpiderAISolutions::PrintOrderScore(Table& table) const {
  const int weight = m_define.GetCurPlayerDefine().orderCardScore_sameSuit;
  if (weight > 0) Log::Info("t_orderCardScore = " + std::to_string(GetOrderScore(table, weight)));
}

}  // namespace CardGame::Spider
