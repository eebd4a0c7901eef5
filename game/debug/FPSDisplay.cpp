#include "game/debug/FPSDisplay.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "engine/ui/Text.h"
#include "game/native/KQJni.h"

namespace UI_B {

COMPONENT(FPSDisplay)

std::string FPSDisplay::Format(float secondsPerFrame) {
  const float fps = secondsPerFrame > 0 ? 1 / secondsPerFrame : 0;  // while the game's time stands still
  char text[64];
  std::snprintf(text, sizeof(text), "%.0f fps (%.1f ms)", fps, secondsPerFrame * 1000);
  return text;
}

void FPSDisplay::OnStart() { GetObject()->SetActive(KQJni::IsTestOn("Fps")); }

void FPSDisplay::OnFrame() {
  deltaTime += (engine::Clock::DeltaTime() - deltaTime) * 0.1f;
  m_text->SetText(Format(deltaTime));
}

}  // namespace UI_B
