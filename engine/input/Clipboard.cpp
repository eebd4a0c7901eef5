#include "engine/input/Clipboard.h"

#include <SDL_clipboard.h>

namespace engine {

void Clipboard::SetText(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

std::string Clipboard::GetText() {
  char* text = SDL_GetClipboardText();
  std::string copy(text ? text : "");
  SDL_free(text);
  return copy;
}

}  // namespace engine
