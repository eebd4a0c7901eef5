#pragma once

namespace CardGame::Spider {

// How well the tableau hangs together: sums over its runs.
struct TCVData {
  int linearCount = 0;  // cards
  int quardraticCount = 0;
  int cubicCount = 0;
  int disorderCount = 0;  // runs
  int disorderQuardCount = 0;
};

}  // namespace CardGame::Spider
