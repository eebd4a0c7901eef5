#pragma once
#include "engine/core/Values.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame {

// Played by somebody outside the table, who is told the tag and some facts. Ends at once when nobody takes it. What
// follows from it must follow, so it reports its end also when it was cancelled on the way.
class TableAnimationExternal : public TableAnimation {
 public:
  TableAnimationExternal(AnimationTag aTag, engine::Values otherInfo)
      : TableAnimation(aTag), m_otherInfo(std::move(otherInfo)) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  void OnEnd();

  engine::Values m_otherInfo;
  engine::Callback<> m_atEnd;
};

}  // namespace CardGame
