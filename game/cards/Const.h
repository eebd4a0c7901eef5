#pragma once

namespace CardGame::Const {

namespace CardCommon {
inline constexpr int kCards = 52;
inline constexpr int kSuits = 4;
inline constexpr int kValues = 13;
inline constexpr int kNoneCardIndex = 52;
}  // namespace CardCommon

namespace Spider {
inline constexpr int kCards = 104;
inline constexpr int kCollectionPiles = 8;
inline constexpr int kTableauPiles = 10;
inline constexpr int kHandPiles = 5;
inline constexpr int kTableauDefaultCards = 54;
inline constexpr int kHandDefaultCards = 50;
}  // namespace Spider

namespace Solitaire {
inline constexpr int kFoundationPiles = 4;
inline constexpr int kTableauPiles = 7;
inline constexpr int kTableauDefaultCards = 28;
inline constexpr int kHandDefaultCards = 24;
namespace Performance {
inline constexpr int kAnalyzerMaxSearchDeep = 999;
}
}  // namespace Solitaire

}  // namespace CardGame::Const
