#pragma once
#include <string>
#include <string_view>

namespace Nubra {

// Parts of the names of files.
class PathHelper {
 public:
  static std::string FileNameWithoutSuffix(std::string_view name);   // "ui/icon.png" is "ui/icon"
  static std::string FullAssetPath2Name(std::string_view fullPath);  // "icon"
  static std::string GetFolderPath(std::string_view filePath);       // from the root, with a slash at its end
};

}  // namespace Nubra
