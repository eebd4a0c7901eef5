#pragma once
#include <optional>
#include <string>
#include <vector>

// Lines of text in files of the data folder.
class FileMgr {
 public:
  using Text = const std::string&;
  using Lines = std::vector<std::string>;

  // One more line.
  static void WriteFile(Text path, Text name, Text info);
  static std::optional<Lines> ReadFile(Text path, Text name);  // none when there is no such file
  static void DeleteFile(Text path, Text name);
  // Lines that are lists in JSON: the one with the smallest last number comes first.
  static void SortWinData(Text path, Text name);

  // The parts of a text that came with the game, "datas/game/LevelExp", without the first empty one.
  static Lines ReadResourcesFile(Text path, char separator);
};
