#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "game/framework/DebugUtil.h"
#include "game/framework/logs/DebugLogger.h"
#include "game/framework/logs/Log.h"
#include "phone/TestSwitches.h"
#include "tests/engine/TempFolder.h"

namespace {

TEST(Logs, AreFilteredAndKeptInAFile) {
  TempFolder folder;
  engine::Files::Open(folder.Path());
  engine::Files::Append("outLog.txt", "of the last start\n");
  Nubra::DebugLogger::S()->InitDebuggerLog();

  Nubra::Log::w("framework warning");
  Nubra::Log::e("framework error");
  bool built = false;
  const auto build = [&built] { return built = true, "built"; };
  DebugUtil::Error("silent");
  DebugUtil::Log(build);
  EXPECT_FALSE(built);
  phone::TestSwitches::TurnOn("Debug");
  DebugUtil::Warning("heard");
  DebugUtil::Log(build);
  phone::TestSwitches::TurnAllOff();

  const std::string text = "framework error\nheard\nbuilt\n";
  EXPECT_EQ(engine::Files::Read("outLog.txt"), text);
  // Without its folder it gives up, and the program goes on.
  engine::Files::Close();
  engine::Log::Info("lost");
  engine::Files::Open(folder.Path());
  engine::Log::Info("too late");
  EXPECT_EQ(engine::Files::Read("outLog.txt"), text);
  engine::Files::Close();
}

}  // namespace
