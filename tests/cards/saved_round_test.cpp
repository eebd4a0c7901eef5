#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Error.h"
#include "tests/cards/Position.h"
#include "tests/cards/RandomPlayer.h"

namespace CardGame::Spider {
namespace {

TEST(SavedRound, HasTheMembersOfStoredGamesInTheirOrder) {
  Round round;
  round.InitByRandom(GameMode::OneSuit);
  const engine::JsonValue json = engine::Parse(*round.GetJsonString());
  std::string names;
  for (std::size_t i = 0; i < engine::Size(*json); ++i) names += engine::NameOfItem(*json, i) + " ";
  std::string stages;
  for (const char* kind : {"m_move_", "m_card_", "m_pile_", "m_undo_", "m_could_move_"}) {
    for (int stage = 0; stage < 6; ++stage) stages += kind + std::to_string(stage) + " ";
  }
  EXPECT_EQ(names,
            "m_gameMode m_eGoalType m_eLimitType m_defaultDatas m_timePassed m_moves m_scores m_status m_tableSnapshot "
            "m_userStepsSnapshot m_isDirty m_isDie m_isCurDie m_hint m_undo m_magic_free m_magic_coin m_magic_ad "
            "magicWandCount m_userExtraData m_dieCount m_totalDieCount " +
                stages +
                "m_guide_move m_leftHandCount m_collectPileCount m_filped_card_count nShowDieNotify nShowLevelFailed "
                "m_bNewGame m_levelData ");
  EXPECT_EQ(engine::Dump(*engine::FindMember(*json, "m_levelData")),
            R"({"level_id":0,"level_mode":0,"bNewGame":false,"levelCfg":{"game_seed":0,"sid":"","goal_type":0,)"
            R"("goal_subtype":0,"count_limit":0,"time_limit":0,"move_limit":0}})");
}

TEST(SavedRound, GoesOnWhereItWasLeft) {
  RandomPlayer player(3);
  for (int move = 0; move < 300; ++move) player.PlayOn();
  Round& round = player.GetRound();
  round.RefreshOneFrame(61.5f);
  const auto resumed = Position::Resume(*round.GetJsonString());
  EXPECT_EQ(resumed->GetMoves(), round.GetMoves());
  EXPECT_EQ(resumed->GetScore(), round.GetScore());
  EXPECT_EQ(resumed->GetTimePassed(), 61);
  EXPECT_EQ(resumed->GetGameMode(), round.GetGameMode());
  EXPECT_EQ(resumed->GetLevelCfg(), nullptr);  // though the save has a record of one
  resumed->RefreshOneFrame(5);
  EXPECT_EQ(resumed->GetTimePassed(), 61);  // until the next move

  ASSERT_TRUE(round.CanUndo());
  while (round.CanUndo()) {
    ASSERT_TRUE(round.Undo());
    ASSERT_TRUE(resumed->Undo());
    ASSERT_EQ(resumed->GetTable()->Serialize(), round.GetTable()->Serialize());
  }
  EXPECT_FALSE(resumed->CanUndo());
  EXPECT_EQ(resumed->GetScore(), round.GetScore());
}

TEST(SavedRound, CanBeReadWithoutBeingPlayed) {
  const auto saved = Round::FromRecord(Position{{"#KS 8H", "9H"}, {"#2S"}}.GetSave());
  EXPECT_EQ(saved->GetLeftPileCount(), 1);
  EXPECT_EQ(saved->GetLockCardCount(), 1);
  saved->StatisticGameInfo(true);
  EXPECT_EQ(saved->GetRecord().m_could_move_5, 1);
}

// The numbers 0 to 103 in their order, with four suits.
std::string SaveFreshDeal() {
  std::array<std::uint8_t, 104> deal;
  std::iota(deal.begin(), deal.end(), 0);
  Round round;
  round.InitByDatas(deal, GameMode::FourSuit);
  return *round.GetJsonString();
}

std::string Replace(std::string text, std::string_view from, std::string_view to) {
  const std::size_t at = text.find(from);
  if (at == text.npos) throw std::logic_error("it doesn't say " + std::string(from));
  return text.replace(at, from.size(), to);
}

TEST(SavedRound, SetsRightWhatCanBeTouched) {
  const std::string good = SaveFreshDeal();
  const auto read = [](const std::string& text) { return Round::FromSave(text)->GetTable()->Serialize(); };
  EXPECT_EQ(read(Replace(good, "1-1-94", "0-0-94")), read(good));
  EXPECT_EQ(read(Replace(good, "1-1-94", "1-0-94")), read(good));
  EXPECT_EQ(read(Replace(good, "0-0-90", "0-1-90")), read(good));
}

TEST(SavedRound, RefusesWhatCanBeNoRound) {
  const std::string good = SaveFreshDeal();
  ASSERT_NO_THROW(Round::FromSave(good));
  ASSERT_NO_THROW(Round::FromSave(R"({"new":1,)" + good.substr(1)));
  const std::pair<const char*, const char*> changes[] = {
      {R"("m_gameMode":3)", R"("m_gameMode":4)"},
      {R"("m_gameMode":3)", R"("m_gameMode":-1)"},
      {R"("m_gameMode":3)", R"("m_gameMode":"3")"},
      {R"("m_status":1)", R"("m_status":6)"},
      {R"("m_defaultDatas":[0,1,)", R"("m_defaultDatas":[1,1,)"},
      {R"("m_defaultDatas":[0,1,)", R"("m_defaultDatas":[0,300,)"},
      {R"("m_defaultDatas":[0,1,)", R"("m_defaultDatas":[0,)"},
      {R"("m_timePassed":0)", R"("m_timePassed":1e30)"},
      {R"("m_timePassed":0)", R"("m_timePassed":-1)"},
      {R"("m_moves":0)", R"("m_moves":2147483647)"},
      {R"("m_moves":0)", R"("m_moves":1.5)"},
      {R"("m_moves":0)", R"("m_moves":99999999999)"},
      {R"("m_tableSnapshot":")", R"("m_tableSnapshot":"/)"},
      {R"("m_tableSnapshot":"/)", R"("m_tableSnapshot":")"},
      {R"("m_tableSnapshot":"////////0-0-0,0-0-1,)", R"("m_tableSnapshot":"1-1-0,1-1-1////////)"},
      {R"("m_userStepsSnapshot":"[]")", R"("m_userStepsSnapshot":"[")"},
      {R"("m_levelData":{)", R"("m_levelData":[],"x":{)"},
  };
  for (const auto& [from, to] : changes) {
    EXPECT_THROW(Round::FromSave(Replace(good, from, to)), engine::Error) << to;
  }
  for (const char* text : {"", "{}", "[]", "null", "{"}) EXPECT_THROW(Round::FromSave(text), engine::Error) << text;
}

// Whatever a store or a cloud may give back: it is refused, or it can be played and taken back without harm.
TEST(SavedRound, SurvivesDamage) {
  std::mt19937 random(11);
  const auto below = [&](std::size_t count) { return random() % count; };
  std::string saves[8];
  for (unsigned i = 0; i < 8; ++i) {
    RandomPlayer player(i);
    for (unsigned move = 0; move < 20 + i * 30; ++move) player.PlayOn();
    saves[i] = *player.GetRound().GetJsonString();
  }
  int accepted = 0;
  for (int trial = 0; trial < 500; ++trial) {
    std::string text = saves[below(8)];
    for (std::size_t change = below(4); change < 4; ++change) {
      // One digit for another keeps most of them readable.
      std::size_t at = below(text.size());
      while (!std::isdigit(static_cast<unsigned char>(text[at]))) at = (at + 1) % text.size();
      text[at] = static_cast<char>('0' + below(10));
    }
    std::unique_ptr<Round> round;
    try {
      round = std::make_unique<Round>();
      round->InitDataBySavedObj(*Round::FromSave(text));
    } catch (const engine::Error&) {
      continue;
    }
    ++accepted;
    for (int move = 0; move < 10; ++move) {
      for (Card* card : round->GetTable()->GetActiveCardList()) round->OnCardClick(card);
      round->CheckCollect();
      if (move % 3 == 0) round->OnPileClick();
      if (move % 4 == 0 && round->CanMagic()) round->UseMagicTest();
      round->HintMoves();
      for (int undo = 0; undo < 20; ++undo) round->Undo();
    }
    if (round->AutoComplete()) {
      while (round->DoAutoCompleteStep()) round->CheckCollect();
    }
    while (round->Undo()) {
    }
    round->GetJsonString();
    round->Victory();
    round->ShowWinAnimation();
    round->EndWinAnimation();
  }
  EXPECT_GT(accepted, 50);
}

}  // namespace
}  // namespace CardGame::Spider
