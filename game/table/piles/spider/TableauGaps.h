#pragma once

namespace CardGame::Spider {

// How far the next card of a tableau pile stands below each kind of card.
struct TableauGaps {
  static constexpr float kCardBackDefaultInterval = 20;
  static constexpr float kCardFaceDefaultInterval = 58;
  static constexpr float kCardFaceLargeInterval = 80;
  static constexpr float kCardBackMinInterval = 10;
  static constexpr float kCardFaceMinInterval = 20;

  // The cards of a pile by kind: face down, open but buried under cards that don't follow them, and touchable.
  struct Counts {
    int back = 0;
    int buried = 0;
    int touchable = 0;
  };

  // As wide as the room allows. A long pile is pressed together in stages: first what can't be played, last the run on
  // top.
  static TableauGaps Choose(const Counts& counts, float cardHeight, float room, float faceInterval);

  float back = 0;
  float buried = 0;
  float touchable = 0;
};

}  // namespace CardGame::Spider
