#pragma once
#include <vector>

#include "engine/scene/Component.h"

// Sorts the same elements into other rows and columns when the screen is turned.
class OrientatableUI : public engine::Component {
 protected:
  void OnStart() override;

 private:
  struct LayoutGroupCell {
    engine::Ref<engine::Object> container;
    std::vector<engine::Ref<engine::Object>> elements;  // in their order there
    FIELDS(container, elements)
  };

  void Apply(bool isPortrait);

  std::vector<LayoutGroupCell> m_portraitLayoutGroups;
  std::vector<LayoutGroupCell> m_landscapeLayoutGroups;
  FIELDS(m_portraitLayoutGroups, m_landscapeLayoutGroups)
};
