#pragma once
#include "engine/core/EnumNames.h"
#include "game/framework/lists/IUListView.h"

namespace Nubra {

enum class Alignment { Left, Mid, Right, Top, Bottom };
ENUM_NAMES(Alignment, Left, Mid, Right, Top, Bottom)

// One item in each line.
class USimpleListView : public IUListView {
 protected:
  engine::TemplatePtr GetBlueprint() const override { return m_itemBlueprint; }
  float GetPlaceInLine(int index) const override;
  bool IsInTheMiddle() const override { return m_alignment == Alignment::Mid; }

 private:
  engine::TemplatePtr m_itemBlueprint;
  Alignment m_alignment = Alignment::Left;  // in the line; what lies in the middle of it also does so in a long view
  FIELDS(m_itemBlueprint, m_alignment)
};

// Each of its own size, see IUListItemView.
using USimpleDiffSizeListView = USimpleListView;

}  // namespace Nubra
