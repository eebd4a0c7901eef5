#include "tools/pack/Fonts.h"

#include <stdexcept>

#include "tools/pack/Disk.h"
#include "tools/pack/Process.h"

namespace pack {

std::filesystem::path FindFont(const std::string& fileName) {
  for (const char* folder : {"/usr/share/fonts", "/usr/local/share/fonts"}) {
    std::error_code none;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none)) {
      if (entry.path().filename() == fileName) return entry.path();
    }
  }
  throw std::runtime_error("the font " + fileName + " is not installed");
}

std::string CutFont(const std::filesystem::path& font, int face, const std::string& text, const std::string& cache) {
  const std::string number = std::to_string(face);
  const std::string path = cache + "/" + HashOf(font.filename().string() + number + text);
  const std::string cut = path + ".font";
  if (!std::filesystem::exists(cut)) {
    WriteFile(path + ".txt", text);
    Run({"pyftsubset", font.string(), "--font-number=" + number, "--text-file=" + path + ".txt",
         "--output-file=" + path + ".part", "--layout-features=", "--no-hinting"});
    std::filesystem::rename(path + ".part", cut);
    std::filesystem::remove(path + ".txt");
  }
  return ReadFile(cut);
}

}  // namespace pack
