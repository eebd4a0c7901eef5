// What a win has brought hangs above the cards that celebrate it.
#include "engine/storage/KeyStore.h"
#include "game/flow/GameMgr.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"
#include "game/table/CardUI.h"
#include "game/table/SpiderTableCanvas.h"
#include "tests/play/WholeGame.h"

namespace {

class Banner : public WholeGame {
 protected:
  void SetUp() override {
    engine::KeyStore::Game().SetString("Theme_WinAnimation", "0-1;1-1;2-1;3-1;4-1;5-1;6-2;7-1;8-1;9-1;10-1;11-1");
    WholeGame::SetUp();
  }
  void TearDown() override {
    WholeGame::TearDown();
    engine::KeyStore::Game().DeleteAll();
  }
  static float HeightOf(const engine::Object& object, int corner) {
    return engine::Camera::Main()->WorldToScreen(object.GetWorldCorners()[corner]).y;
  }
};

TEST_F(Banner, HidesNoKingOnAHouseOfCards) {
  using UI_B::GameMgr;
  const std::tuple<glm::vec2, GameMgr::GameType> cases[] = {{{1366, 768}, GameMgr::GameType::Normal},
                                                            {{1080, 1920}, GameMgr::GameType::Normal},
                                                            {{1080, 1920}, GameMgr::GameType::Challenge}};
  for (const auto& [shape, type] : cases) {
    engine::Camera::SetScreenShape(shape);
    Start();
    GameMgr::S()->SetCurGameType(type);
    Nubra::EventSystem::S()->Send(UI_B::GameMessage::OnGameStart);  // the bar of a challenge moves it down
    const auto table = UI_B::PlayingTable();
    table->WinDirectly();
    Wait(4.4);
    float top = 0;
    for (const auto& card : table->GetCardUIs()) top = std::max(top, HeightOf(*card->GetObject(), 1));
    const auto gain = engine::Object::FindInScenes("BestScoreDialog/Room/Place/Gain");
    EXPECT_LT(top, HeightOf(*gain, 0)) << shape.x << " " << engine::NameOf(type);
    EXPECT_GT(top, HeightOf(*gain, 0) * 0.9f) << "it stands up there";
  }
}

}  // namespace
