#include "engine/sound/Sound.h"

#include <SDL_mixer.h>

#include <map>

#include "engine/core/Log.h"
#include "engine/storage/Bundle.h"

namespace engine {

SoundPtr Sound::Load(std::string_view name) {
  static std::map<std::string, SoundPtr, std::less<>> loaded;
  if (const auto at = loaded.find(name); at != loaded.end()) return at->second;
  auto file = Bundle::Load(AssetKind::Sound, name);
  if (!file) return nullptr;
  return loaded.emplace(name, std::make_shared<Sound>(std::move(*file))).first->second;
}

Sound::~Sound() {
  if (m_chunk) Mix_FreeChunk(m_chunk);
}

Mix_Chunk* Sound::GetChunk() const {
  if (!m_chunk && !m_file.empty()) {
    SDL_RWops* file = SDL_RWFromConstMem(m_file.data(), static_cast<int>(m_file.size()));
    m_chunk = Mix_LoadWAV_RW(file, 0);
    SDL_RWclose(file);  // the mixer would forget it when the file is broken
    if (!m_chunk) Log::Warning(std::string("a sound can't be played: ") + Mix_GetError());
    m_file = {};
  }
  return m_chunk;
}

}  // namespace engine
