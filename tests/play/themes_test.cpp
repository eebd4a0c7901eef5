// The themes dialog as it lies over a game.
#include "engine/app/Driver.h"
#include "engine/storage/KeyStore.h"
#include "game/themes/dialog/AllToast.h"
#include "tests/play/WholeGame.h"

namespace {

class Themes : public WholeGame {
 protected:
  void TearDown() override {
    WholeGame::TearDown();
    engine::KeyStore::Game().DeleteAll();
  }
};

// The words that rise over them for a moment lie there all the time.
TEST_F(Themes, AreNotCoveredByWhatIsUnseen) {
  const auto button = engine::Object::FindInScenes("Tools/Themes");
  ASSERT_TRUE(button);
  const glm::vec2 place = engine::Driver::PlaceOf(*button);
  Touch(place, place);
  Wait(2);
  const auto toasts = engine::World::FindAll<UI_B::AllToast>();
  ASSERT_EQ(toasts.size(), 1);
  EXPECT_FALSE(engine::Driver::CanTouch(*toasts.front()->GetObject()));
}

}  // namespace
