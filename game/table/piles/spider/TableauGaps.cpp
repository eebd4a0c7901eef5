#include "game/table/piles/spider/TableauGaps.h"

namespace CardGame::Spider {

TableauGaps TableauGaps::Choose(const Counts& counts, float cardHeight, float room, float faceInterval) {
  constexpr float backDefault = kCardBackDefaultInterval;
  constexpr float backMin = kCardBackMinInterval;
  constexpr float faceMin = kCardFaceMinInterval;
  const auto backs = static_cast<float>(counts.back);
  const auto buried = static_cast<float>(counts.buried);
  const auto touchable = static_cast<float>(counts.touchable);
  const float faceGaps = buried + touchable - 1;

  const float excess = cardHeight + faceInterval * faceGaps + backDefault * backs - room;
  if (excess <= 0) return {backDefault, faceInterval, faceInterval};

  // Backs and buried cards shrink alike, by half at most.
  const float fromBacks = (backDefault - backMin) * backs;
  if (excess <= fromBacks + faceInterval * (1 - backMin / backDefault) * buried) {
    const float ratio = 1 - excess / (backDefault * backs + faceInterval * buried);
    return {backDefault * ratio, faceInterval * ratio, faceInterval};
  }
  // Buried cards shrink further,
  const float fromBuried = (faceInterval - faceMin) * buried;
  if (excess <= fromBacks + fromBuried) {
    return {backMin, buried > 0 ? faceInterval - (excess - fromBacks) / buried : faceInterval, faceInterval};
  }
  // then the run on top,
  const float fromAll = fromBacks + (faceInterval - faceMin) * faceGaps;
  if (excess <= fromAll) {
    const float share = touchable >= 2 ? (excess - fromBacks - fromBuried) / (touchable - 1) : 0;
    return {backMin, faceMin, faceInterval - share};
  }
  // and at last everything once more.
  const float ratio = 1 - (excess - fromAll) / (backMin * backs + faceMin * faceGaps);
  return {backMin * ratio, faceMin * ratio, faceMin * ratio};
}

}  // namespace CardGame::Spider
