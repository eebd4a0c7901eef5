#include "game/debug/TestInterstitial.h"

#include "engine/core/Json.h"
#include "engine/scene/Register.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/native/LMPlinthMessenger.h"
#include "game/native/Platform.h"

namespace UI_B {

COMPONENT(TestInterstitial)

void TestInterstitial::Show(const std::string& token) {
  const auto advert = engine::Template::Load("debug/TestInterstitial");
  if (advert) advert->Make()->Get<TestInterstitial>()->token = token;
}

void TestInterstitial::OnStart() { m_tokenText->SetText("Token: " + token); }

void TestInterstitial::OnClose() {
  const std::map<std::string, std::string> advert{{"token", token}};
  Platform::PlinthMessenger()->onInterstitialDismissed(engine::ToText(advert));
  GetObject()->Destroy();
}

}  // namespace UI_B
