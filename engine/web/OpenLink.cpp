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

}  // namespace engine
