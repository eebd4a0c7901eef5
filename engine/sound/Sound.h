#pragma once
#include <memory>
#include <string>
#include <string_view>

struct Mix_Chunk;

namespace engine {

class Sound;
using SoundPtr = std::shared_ptr<const Sound>;

// A short sound of a bundle.
class Sound {
 public:
  // "sounds/Tap" is the sound Tap of the bundle sounds. Kept once loaded; none, without an error, when it is missing.
  static SoundPtr Load(std::string_view name);
  explicit Sound(std::string wavFile) : m_file(std::move(wavFile)) {}
  Sound(const Sound&) = delete;
  Sound& operator=(const Sound&) = delete;
  ~Sound();

 private:
  friend class SoundPlayer;

  // As the device wants it; needs the device. None when the file is broken.
  Mix_Chunk* GetChunk() const;

  mutable std::string m_file;  // until it was turned into a chunk
  mutable Mix_Chunk* m_chunk = nullptr;
};

}  // namespace engine
