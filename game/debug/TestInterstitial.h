#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace UI_B {

// Stands where an advert would cover the game. Who closes it has seen the advert, as far as the game knows.
class TestInterstitial : public engine::Component {
 public:
  static void Show(const std::string& token);

  std::string token;  // of the advert

 protected:
  void OnStart() override;

 private:
  void OnClose();

  engine::Ref<engine::Text> m_tokenText;
  FIELDS(m_tokenText)
  METHODS(OnClose)
};

}  // namespace UI_B
