#include "engine/web/OpenLink.h"

#include <algorithm>
#include <string_view>

#include "engine/app/Desktop.h"

namespace engine {

static bool IsLink(const std::string& address) {
  const auto begins = [&address](std::string_view scheme) {
    return address.size() > scheme.size() &&
           std::equal(scheme.begin(), scheme.end(), address.begin(),
                      [](char a, char b) { return a == (b >= 'A' && b <= 'Z' ? b - 'A' + 'a' : b); });
  };
  const bool plain =
      std::none_of(address.begin(), address.end(), [](char c) { return (c >= 0 && c <= ' ') || c == 127; });
  return plain && (begins("https://") || begins("http://") || begins("mailto:"));
}

bool OpenLink(const std::string& address) { return IsLink(address) && Desktop::Start({"xdg-open", address}); }

std::string EscapeForLink(std::string_view text) {
  constexpr std::string_view kPlain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
  constexpr std::string_view kDigits = "0123456789ABCDEF";
  std::string escaped;
  for (const char c : text) {
    if (kPlain.find(c) != kPlain.npos) {
      escaped += c;
    } else {
      const auto byte = static_cast<unsigned char>(c);
      escaped += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
    }
  }
  return escaped;
}

}  // namespace engine
