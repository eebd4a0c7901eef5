#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Error.h"

namespace engine {

// A file could not be written: the disk is full, or the folder is not ours.
struct FileError : Error {
  using Error::Error;
};
// Another running game has this data folder.
struct FolderInUse : FileError {
  using FileError::FileError;
};

// The files that the game writes, all in its data folder. Names may hold sub-folders ("log/today.txt"), which are made
// when needed; a name that would lead out of the folder throws FileError. Until a folder is open nothing is there and
// every writing throws.
class Files {
 public:
  // Makes the folder and keeps it for this process until it ends. Without a name it is the one that the desktop gives
  // to programs: $XDG_DATA_HOME/spider.
  static void Open(std::string folder = {});
  static void Close();  // for tests
  static bool IsOpen();

  static bool Exists(std::string_view name);
  static std::optional<std::string> Read(std::string_view name);
  // All of the file or nothing: whoever reads it sees the old text or the new one.
  static void Replace(std::string_view name, std::string_view text);
  static void Append(std::string_view name, std::string_view text);
  static bool Delete(std::string_view name);  // false when there was none

  static std::string GetPath(std::string_view name);
};

}  // namespace engine
