#pragma once
#include <filesystem>
#include <string>
#include <string_view>

namespace pack {

std::string ReadFile(const std::filesystem::path& path);
void WriteFile(const std::filesystem::path& path, std::string_view text);

// A name for a content: the same for the same bytes.
std::string HashOf(std::string_view text);

}  // namespace pack
