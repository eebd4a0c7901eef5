// Plays a script on a screen of the test's own, in the real program.
#pragma once

#include <filesystem>
#include <string>

#include "engine/app/App.h"
#include "engine/scene/Template.h"
#include "engine/storage/DiskFile.h"
#include "tests/engine/TempFolder.h"

// What the program ended with: 0 when all of the script could be done.
inline int PlayScreen(const std::string& screen, const std::string& script) {
  std::filesystem::create_directories("pictures");
  const TempFolder folder;
  engine::ReplaceDiskFile(folder.Path("script"), script);
  engine::Template::Keep("scenes/Test", engine::Template::FromText(screen, "test.xml"));
  engine::AppOptions options;
  options.script = folder.Path("script");
  options.data = folder.Path("data");
  options.scene = "Test";
  options.fast = true;
  options.width = 1080;
  options.height = 1920;
  engine::App app(options);
  return app.Run();
}
