#pragma once
#include <optional>
#include <string>

#include "game/framework/atlas/DynamicAtlas.h"

namespace Plexa {

// One element's hold on a picture of the shared pages. Lets go of it at its end.
class AtlasHold {
 public:
  AtlasHold() = default;
  AtlasHold(const AtlasHold&) = delete;
  AtlasHold& operator=(const AtlasHold&) = delete;
  ~AtlasHold() { Release(); }

  // In place of the one before. None when it holds the one of this name already.
  std::optional<AtlasPicture> Take(const engine::SpritePtr& picture, std::string name);
  void Release(bool clearRange = true);

 private:
  std::string m_name;  // empty when it holds none
};

}  // namespace Plexa
