#pragma once
#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// The character that begins at a place, which moves behind it. Broken bytes read as U+FFFD, one at a time.
char32_t NextCharacter(std::string_view text, std::size_t& at);
void AppendCharacter(std::string& text, char32_t character);
std::size_t CountCharacters(std::string_view text);
// The byte at which a character begins; the end when there are fewer.
std::size_t PlaceOfCharacter(std::string_view text, std::size_t index);

}  // namespace engine
