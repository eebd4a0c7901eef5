#include "game/tasks/journey/data/EventData.h"

#include <utility>

const std::string& EventLangeuageInfo::operator[](std::string_view language) const {
  using Info = EventLangeuageInfo;
  static constexpr std::pair<std::string_view, std::string Info::*> kLanguages[] = {
      {"English", &Info::english},     {"Spanish", &Info::spanish},
      {"French", &Info::french},       {"Portuguese", &Info::portuguese},
      {"German", &Info::german},       {"Russian", &Info::russian},
      {"Swedish", &Info::swedish},     {"Italian", &Info::italian},
      {"Norwegian", &Info::norwegian}, {"Finnish", &Info::finnish},
      {"Dutch", &Info::dutch},         {"Vietnamese", &Info::vietnamese},
      {"Korean", &Info::korean},       {"Japanese", &Info::japanese},
      {"Chinese", &Info::chinese},     {"Chinese (Traditional)", &Info::traditional},
      {"Turkish", &Info::turkish},     {"Thai", &Info::thai},
      {"Malay", &Info::malay},         {"Indonesian", &Info::indonesian},
      {"Greek", &Info::greek},         {"Romanian", &Info::romanian},
      {"Czech", &Info::czech},         {"Kazakh", &Info::kazakh},
      {"Danish", &Info::danish},
  };
  static const std::string kNone;
  for (const auto& [name, text] : kLanguages) {
    if (name == language) return this->*text;
  }
  return kNone;
}
