#pragma once
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Fields.h"
#include "engine/core/Shapes.h"

// The player's collection as designers lay it out, in GameDefines. Orders name the ids of the card game's themes, each
// once, in the order in which they are won. Players own places in these lists: new things only ever come at the end.

struct ThemeItemBackgroundInfo {
  std::vector<std::string> orders;
  FIELDS(orders)
};
struct ThemeItemEffectInfo {
  std::vector<std::string> orders;
  FIELDS(orders)
};
struct ThemeItemCardBackInfo {
  std::vector<std::string> orders;
  FIELDS(orders)
};
struct ThemeItemWinAnimationInfo {
  std::vector<std::string> orders;
  std::vector<int> prices;  // the last one also holds for all that follow
  FIELDS(orders, prices)
};
struct ThemeItemCardFaceInfo {
  // Of a face's next card, by how many of them the player has.
  struct Price {
    std::vector<int> prices;
    FIELDS(prices)
  };
  std::vector<std::string> orders;
  std::vector<Price> prices;  // of the second face and those behind it; the last one also holds for all that follow
  FIELDS(orders, prices)
};

// Colours that the user interface can take on with a table.
struct UITheme {
  enum class ThemeType {
    Main,
    PlayBtn,
    MinorBtn,
    AlertBtn,
    DialogSmall,
    ExpProgressBar,
    NormalProgressBar,
    WinCongratulationsBg,
    TaskProgressBar,
    BagLock,
    TrophySelect
  };
  friend ENUM_NAMES(ThemeType, Main, PlayBtn, MinorBtn, AlertBtn, DialogSmall, ExpProgressBar, NormalProgressBar,
                    WinCongratulationsBg, TaskProgressBar, BagLock, TrophySelect)

  struct ThemeColorGroup {
    ThemeType type{};
    engine::Color color;
    FIELDS(type, color)
  };
  struct ThemeInfo {
    // White when it has none for this.
    engine::Color GetColorByType(ThemeType type) const {
      for (const auto& group : colors) {
        if (group.type == type) return group.color;
      }
      return {1, 1, 1, 1};
    }

    std::string id;
    std::string name;
    std::vector<ThemeColorGroup> colors;
    FIELDS(id, name, colors)
  };
};
