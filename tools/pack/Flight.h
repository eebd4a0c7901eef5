#pragma once
#include <string>

namespace pack {

// Makes the clip of many cards that fly from one figure to the next. Throws std::runtime_error where the recipe makes
// no sense. A recipe is JSON:
//
//   {"part": "Cards/C_{card}", "count": 104, "length": 4, "figures": [
//     {"shape": "here"},
//     {"shape": "ring", "size": [380, 380, 0], "at": 0.6, "spread": 0.7, "travel": 0.5},
//     {"shape": "heart", "size": [420, 420, 0], "at": 2, "upright": true}]}
//
// part      path of each: {card} counts from 0, {suit} and {value} are "Spade" and "01", as in a pack
// whole     the path of what carries them all; it can turn (turns: degrees about x, y and z, at times)
// shape     "here" (where each card is when the clip begins), "point", "ring", "heart"; in space "column" and
//           "globe", whose cards look outwards
// size      half of the figure's width and height; the depth of one in space, else how far the last card lies behind
//           the first
// centre    where it stands; rounds: how often a ring or column goes around
// at        when the first card has its place; spread: how much later the last; travel: how long each is under way
// upright   cards stand instead of leaning along the line
std::string MakeFlight(const std::string& recipe);

}  // namespace pack
