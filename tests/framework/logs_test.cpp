#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/ui/Text.h"
#include "game/framework/logs/DebugLogger.h"
#include "game/framework/logs/DebugUtil.h"
#include "game/framework/logs/Log.h"
#include "game/framework/logs/Logger.h"
#include "phone/TestSwitches.h"
#include "tests/engine/TempFolder.h"
#include "tests/framework/HeardLog.h"

namespace Nubra {
namespace {

class Logs : public testing::Test {
 protected:
  Logs() {
    engine::World::Reset();
    engine::Files::Open(folder.Path());
  }
  ~Logs() override {
    engine::World::Reset();
    engine::Files::Close();
  }
  TempFolder folder;
};

TEST_F(Logs, AreFilteredAndKeptInAFile) {
  engine::Files::Append("outLog.txt", "of the last start\n");
  DebugLogger::S()->InitDebuggerLog("", true, false);

  Log::w("framework warning");
  Log::e("framework {0}", "error");
  BV::Logger::LogWarningFormat("{0} warning", "monitor");
  bool built = false;
  const auto build = [&built] { return built = true, "built"; };
  DebugUtil::Error("silent");
  DebugUtil::Log(build);
  EXPECT_FALSE(built);
  phone::TestSwitches::TurnOn("Debug");
  DebugUtil::Warning("heard");
  DebugUtil::Log(build);
  phone::TestSwitches::TurnAllOff();

  const std::string text = "framework error\nmonitor warning\nheard\nbuilt\n";
  EXPECT_EQ(engine::Files::Read("outLog.txt"), text);
  // Without its folder it gives up, and the program goes on.
  engine::Files::Close();
  engine::Log::Info("lost");
  engine::Files::Open(folder.Path());
  engine::Log::Info("too late");
  EXPECT_EQ(engine::Files::Read("outLog.txt"), text);
}

TEST_F(Logs, ShowTheLastErrorsOnTheScreen) {
  const auto logger = DebugLogger::S();
  logger->InitDebuggerLog("", false, true);
  engine::Log::Warning("no error");
  for (int i = 0; i < 30; ++i) engine::Log::Error("error " + std::to_string(i));
  const std::string shown = logger->GetObject()->GetBelow<engine::Text>()->GetText();
  EXPECT_THAT(shown, testing::StartsWith("error 9\nerror 10\n"));
  EXPECT_THAT(shown, testing::EndsWith("error 29\n"));
  EXPECT_FALSE(engine::Files::Exists("outLog.txt"));
}

TEST_F(Logs, TellWhoCalled) {
  HeardLog log;
  DebugLogger::DumpStack();
  EXPECT_THAT(log.Take(), testing::HasSubstr("  at testing::Test::Run()\n"));
}

}  // namespace
}  // namespace Nubra
