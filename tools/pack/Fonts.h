#pragma once
#include <filesystem>
#include <string>

namespace pack {

// A font file of this system, by its file name. Throws std::runtime_error when it isn't installed.
std::filesystem::path FindFont(const std::string& fileName);

// The font with the characters of a text alone, for scripts whose letters stand side by side; `face` chooses one of a
// collection.
std::string CutFont(const std::filesystem::path& font, int face, const std::string& text, const std::string& cache);

}  // namespace pack
