#pragma once
#include <array>
#include <string_view>

#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "engine/draw/pictures/Sprite.h"
#include "game/cards/Const.h"

namespace CardGame {
struct CardFaceTheme;
}

namespace UI_B {

// One thing with which the player dresses the table. The player's collection makes it, and alone changes it.
class ThemeItem : public engine::Target {
 public:
  // The names are part of stored keys. AllThemes is only ever sent, when the table has to take on everything anew.
  enum class ItemType { Background, Effect, WinAnimation, CardFace, CardBack, AllThemes = 2147483647 };
  friend ENUM_NAMES(ItemType, Background, Effect, WinAnimation, CardFace, CardBack, AllThemes)
  // Stored by number.
  enum class ItemStatus { Locked, Normal, Selected, NewAvailable };
  friend ENUM_NAMES(ItemStatus, Locked, Normal, Selected, NewAvailable)

  ThemeItem(int aItemIndex, int aCardGameThemeIndex) : index(aItemIndex), cardGameThemeIndex(aCardGameThemeIndex) {}

  virtual ItemType GetItemType() const = 0;
  virtual std::string_view GetDescription() const = 0;
  virtual engine::SpritePtr GetItemThumbnailSprite() const = 0;

  bool IsLocked() const { return status == ItemStatus::Locked; }

  const int index;               // its place in the collection
  const int cardGameThemeIndex;  // in the card game's list of the kind
  ItemStatus status = ItemStatus::Locked;
};

class ThemeItemBackground : public ThemeItem {
 public:
  using ThemeItem::ThemeItem;
  ItemType GetItemType() const override { return ItemType::Background; }
  std::string_view GetDescription() const override { return "Backgrounds"; }
  engine::SpritePtr GetItemThumbnailSprite() const override;
};

class ThemeItemEffect : public ThemeItem {
 public:
  using ThemeItem::ThemeItem;
  ItemType GetItemType() const override { return ItemType::Effect; }
  std::string_view GetDescription() const override { return "Effect"; }
  engine::SpritePtr GetItemThumbnailSprite() const override;
};

class ThemeItemCardBack : public ThemeItem {
 public:
  using ThemeItem::ThemeItem;
  ItemType GetItemType() const override { return ItemType::CardBack; }
  std::string_view GetDescription() const override { return "CardBack"; }
  engine::SpritePtr GetItemThumbnailSprite() const override;  // the back itself
};

class ThemeItemWinAnimation : public ThemeItem {
 public:
  using ThemeItem::ThemeItem;
  ItemType GetItemType() const override { return ItemType::WinAnimation; }
  std::string_view GetDescription() const override { return "Animation"; }
  engine::SpritePtr GetItemThumbnailSprite() const override;

  int price = 0;        // for whoever sells them; the game's own come with wins
  int unlockLevel = 0;  // wins that were missing when the collection was loaded
};

// Bought card by card: the face that is being bought has some of its cards, all others count as complete.
class ThemeItemCardFace : public ThemeItem {
 public:
  static constexpr int kCards = CardGame::Const::CardCommon::kCards;
  using Details = std::array<bool, kCards>;  // which cards the player has, by their index

  using ThemeItem::ThemeItem;
  ItemType GetItemType() const override { return ItemType::CardFace; }
  std::string_view GetDescription() const override { return "CardFace"; }
  engine::SpritePtr GetItemThumbnailSprite() const override;
  const CardGame::CardFaceTheme& GetCardGameTheme() const;

  int price = 0;  // of the next card; 0 when none is for sale
  int unlockedNums = kCards;
  Details unlockedDetails = MakeDetails(true);

  static Details MakeDetails(bool has) {
    Details details;
    details.fill(has);
    return details;
  }
};

}  // namespace UI_B
