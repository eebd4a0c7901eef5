#pragma once
#include "engine/scene/Component.h"
#include "game/native/services/BVCBItemMoreGame.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace UI_B {

// One of the house's other games. A tap leads to it.
class MoreGameCell : public engine::Component {
 public:
  // With a button that says so, or on its own.
  void InitData(const BVCBItemMoreGame& itemData, bool bShowButtonFree);

 private:
  void OpenGame();
  void ShowIcon(const std::string& file);

  engine::Ref<engine::Image> m_imageIcon;
  engine::Ref<engine::Text> m_textName;
  engine::Ref<engine::Object> m_buttonFree;
  BVCBItemMoreGame m_itemData;
  FIELDS(m_imageIcon, m_textName, m_buttonFree)
  METHODS(OpenGame)
};

}  // namespace UI_B
