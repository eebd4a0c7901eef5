#include "engine/ui/Style.h"

#include <charconv>
#include <pugixml.hpp>

#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "engine/storage/Bundle.h"

namespace engine {

namespace {
struct Sheet {
  std::map<std::string, Color, std::less<>> colors;
  std::map<std::string, TextStyle, std::less<>> texts;
  std::map<std::string, float, std::less<>> sizes;
};
}  // namespace

static std::optional<Color> ParseHex(std::string_view text) {
  if (text.size() != 7 && text.size() != 9) return {};
  std::uint32_t value = 0;
  const auto end = text.data() + text.size();
  if (text[0] != '#' || std::from_chars(text.data() + 1, end, value, 16).ptr != end) return {};
  if (text.size() == 7) value = value << 8 | 0xff;
  return Color{(value >> 24) / 255.0f, (value >> 16 & 0xff) / 255.0f, (value >> 8 & 0xff) / 255.0f,
               (value & 0xff) / 255.0f};
}

template <class Map>
static auto FindIn(const Map& map, std::string_view name) -> const typename Map::mapped_type* {
  const auto found = map.find(name);
  return found == map.end() ? nullptr : &found->second;
}

static Sheet Parse(std::string_view xml) {
  pugi::xml_document document;
  const auto result = document.load_buffer(xml.data(), xml.size());
  if (!result) throw Error(std::string("the style sheet can't be read: ") + result.description());
  Sheet sheet;
  const auto fail = [](const char* what, std::string_view name) {
    throw Error("the style sheet has a wrong " + std::string(what) + ": " + std::string(name));
  };
  const auto colorOf = [&](std::string_view text) {
    if (const Color* known = FindIn(sheet.colors, text)) return *known;
    const auto color = ParseHex(text);
    if (!color) fail("colour", text);
    return *color;
  };
  for (const auto& node : document.child("Style")) {
    const std::string_view kind = node.name();
    const std::string name = node.attribute("name").value();
    if (kind == "Color") {
      sheet.colors[name] = colorOf(node.attribute("value").value());
    } else if (kind == "Size") {
      sheet.sizes[name] = node.attribute("value").as_float();
    } else if (kind == "Text") {
      TextStyle style;
      for (const auto& attribute : node.attributes()) {
        const std::string_view field = attribute.name();
        if (field == "name") continue;
        if (field == "like") {
          const TextStyle* like = FindIn(sheet.texts, attribute.value());
          if (!like) fail("text style", attribute.value());
          style = *like;
        } else if (field == "font") {
          style.font = attribute.value();
        } else if (field == "size") {
          style.size = attribute.as_float();
        } else if (field == "color") {
          style.color = colorOf(attribute.value());
        } else if (field == "outline") {
          style.outline = attribute.as_float();
        } else if (field == "outlineColor") {
          style.outlineColor = colorOf(attribute.value());
        } else if (field == "shadow") {
          std::sscanf(attribute.value(), "%f %f", &style.shadow.x, &style.shadow.y);
        } else if (field == "shadowColor") {
          style.shadowColor = colorOf(attribute.value());
        } else {
          fail("attribute", field);
        }
      }
      sheet.texts[name] = style;
    } else if (node.type() == pugi::node_element) {
      fail("element", kind);
    }
  }
  return sheet;
}

// Read when the first style is asked for.
static Sheet& Current() {
  static Sheet sheet = [] {
    const auto xml = Bundle::Load(AssetKind::Style, "ui/style");
    if (!xml) {
      Log::Warning("there is no style sheet");
      return Sheet();
    }
    return Parse(*xml);
  }();
  return sheet;
}

std::optional<Color> Style::FindColor(std::string_view text) {
  if (text.starts_with('#')) return ParseHex(text);
  const Color* color = FindIn(Current().colors, text);
  return color ? std::optional(*color) : std::nullopt;
}

const TextStyle* Style::FindText(std::string_view name) {
  return name.empty() ? nullptr : FindIn(Current().texts, name);
}

std::optional<float> Style::FindSize(std::string_view name) {
  const float* size = FindIn(Current().sizes, name);
  return size ? std::optional(*size) : std::nullopt;
}

void Style::Read(std::string_view xml) { Current() = Parse(xml); }

}  // namespace engine
