#pragma once

namespace CardGame::Spider {

// How well the tableau's runs hold together ("total connect value").
struct TCVData {
  int linearCount = 0;         // cards
  int quardraticCount = 0;     // sum of the squared lengths of the runs
  int cubicCount = 0;          // and of the cubed ones
  int disorderCount = 0;       // runs
  int disorderQuardCount = 0;  // after each pile, the square of the runs counted so far
};

}  // namespace CardGame::Spider
