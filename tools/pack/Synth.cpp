#include "tools/pack/Synth.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace {

constexpr float kRate = 44100;
constexpr float kTurn = 2 * std::numbers::pi_v<float>;

using Samples = std::vector<float>;

struct Partial {
  float pitch, volume, decay;  // each against the note's own
};

struct Layer {
  std::string voice = "sine";
  std::vector<float> notes;
  float to = 0;
  float width = 1;
  float at = 0;
  float every = 0.1f;
  int times = 0;
  float vary = 0;
  float attack = 0.003f;
  float decay = 0.3f;
  float volume = 1;
};

// The same numbers in every build.
class Chance {
 public:
  // From -1 to 1.
  float Next() {
    m_state = m_state * 1664525u + 1013904223u;
    return static_cast<float>(m_state >> 8) / 8388607.5f - 1;
  }

 private:
  std::uint32_t m_state = 1;
};

float Hertz(const std::string& note) {
  static const std::string names = "C D EF G A B";
  const std::size_t step = names.find(note[0]);
  if (std::isdigit(note[0])) return std::stof(note);
  if (step == std::string::npos || note[0] == ' ' || !std::isdigit(note.back())) {
    throw std::runtime_error("no such note: " + note);
  }
  const int sharp = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
  const int fromA4 = static_cast<int>(step) - 9 + sharp + 12 * (note.back() - '4');
  return 440 * std::exp2(static_cast<float>(fromA4) / 12);
}

Layer ReadLayer(const nlohmann::json& json) {
  Layer layer;
  for (const auto& [name, value] : json.items()) {
    if (name == "voice") {
      value.get_to(layer.voice);
    } else if (name == "notes") {
      std::istringstream notes(value.get<std::string>());
      for (std::string note; notes >> note;) layer.notes.push_back(Hertz(note));
    } else if (name == "times") {
      value.get_to(layer.times);
    } else {
      float* const number = name == "to"       ? &layer.to
                            : name == "width"  ? &layer.width
                            : name == "at"     ? &layer.at
                            : name == "every"  ? &layer.every
                            : name == "vary"   ? &layer.vary
                            : name == "attack" ? &layer.attack
                            : name == "decay"  ? &layer.decay
                            : name == "volume" ? &layer.volume
                                               : nullptr;
      if (!number) throw std::runtime_error("a layer has no \"" + name + '"');
      value.get_to(*number);
    }
  }
  if (layer.notes.empty()) throw std::runtime_error("a layer needs notes");
  if (layer.times == 0) layer.times = static_cast<int>(layer.notes.size());
  return layer;
}

std::vector<Partial> Partials(const std::string& voice) {
  if (voice == "sine") return {{1, 1, 1}};
  if (voice == "mallet") return {{1, 1, 1}, {2, 0.06f, 0.6f}, {3.93f, 0.2f, 0.22f}, {9.4f, 0.05f, 0.06f}};
  if (voice == "bell") return {{1, 1, 1}, {2, 0.35f, 0.7f}, {3.01f, 0.16f, 0.45f}, {5.4f, 0.07f, 0.2f}};
  throw std::runtime_error("no such voice: " + voice);
}

// Adds one note that begins at the given sample.
void Play(const Layer& layer, float hertz, float volume, std::size_t begin, Chance& chance, Samples& into) {
  const std::size_t length = static_cast<std::size_t>((layer.attack + layer.decay) * kRate);
  if (into.size() < begin + length) into.resize(begin + length);
  const float slide = layer.to > 0 ? layer.to / layer.notes[0] : 1;
  const auto envelope = [&](float time, float decay) {
    if (time < layer.attack) return 0.5f - 0.5f * std::cos(kTurn / 2 * time / layer.attack);
    const float left = 1 - (time - layer.attack) / layer.decay;
    return std::exp(-6.9f * (time - layer.attack) / decay) * std::min(1.0f, left * 8);
  };
  const auto pitch = [&](float time) { return hertz * std::pow(slide, std::min(1.0f, time / layer.decay)); };

  if (layer.voice == "noise") {
    float low = 0;
    float band = 0;
    float soft = 0;
    for (std::size_t i = 0; i < length; ++i) {
      const float time = static_cast<float>(i) / kRate;
      const float step = 2 * std::sin(kTurn / 2 * std::min(pitch(time), kRate / 7) / kRate);
      low += step * band;
      band += step * (chance.Next() - low - layer.width * band);
      soft += std::min(1.0f, step) * (band - soft);  // takes the hiss away
      into[begin + i] += volume * soft * layer.width * envelope(time, layer.decay);
    }
    return;
  }
  for (const Partial& partial : Partials(layer.voice)) {
    float turn = 0;
    for (std::size_t i = 0; i < length; ++i) {
      const float time = static_cast<float>(i) / kRate;
      into[begin + i] += volume * partial.volume * std::sin(kTurn * turn) * envelope(time, layer.decay * partial.decay);
      turn += pitch(time) * partial.pitch / kRate;
      turn -= std::floor(turn);
    }
  }
}

// What a small room with soft walls gives back.
void AddRoom(float amount, Samples& sound) {
  const std::size_t tail = static_cast<std::size_t>(0.5f * kRate);
  sound.resize(sound.size() + tail);
  Samples echo(sound.size());
  for (const std::size_t delay : {1237u, 1481u, 1693u, 1933u}) {
    Samples ring(delay);
    float soft = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
      float& old = ring[i % delay];
      echo[i] += old / 4;
      soft += 0.45f * (old - soft);
      old = sound[i] + 0.72f * soft;
    }
  }
  for (const std::size_t delay : {223u, 557u}) {
    Samples ring(delay);
    for (std::size_t i = 0; i < echo.size(); ++i) {
      float& old = ring[i % delay];
      const float in = echo[i] + 0.5f * old;
      echo[i] = old - 0.5f * in;
      old = in;
    }
  }
  for (std::size_t i = 0; i < sound.size(); ++i) sound[i] += amount * echo[i];
}

// Of its loudest twentieth of a second. The ear hardly hears what lies deep, so that counts less.
float Loudness(const Samples& sound) {
  const std::size_t window = static_cast<std::size_t>(kRate / 20);
  Samples heard(sound.size());
  float deep = 0;
  for (std::size_t i = 0; i < sound.size(); ++i) {
    deep += kTurn * 400 / kRate * (sound[i] - deep);
    heard[i] = sound[i] - deep;
  }
  double sum = 0;
  double most = 0;
  for (std::size_t i = 0; i < heard.size(); ++i) {
    sum += heard[i] * heard[i];
    if (i >= window) sum -= heard[i - window] * heard[i - window];
    most = std::max(most, sum);
  }
  return static_cast<float>(std::sqrt(most / static_cast<double>(window)));
}

}  // namespace

std::vector<std::int16_t> RenderSound(const std::string& recipe) try {
  const nlohmann::json json = nlohmann::json::parse(recipe);
  Samples sound;
  Chance chance;
  for (const nlohmann::json& part : json.at("layers")) {
    const Layer layer = ReadLayer(part);
    for (int i = 0; i < layer.times; ++i) {
      const float hertz = layer.notes[static_cast<std::size_t>(i) % layer.notes.size()];
      const float when = layer.at + layer.every * (static_cast<float>(i) + layer.vary * chance.Next());
      Play(layer, hertz * (1 + layer.vary * chance.Next()), layer.volume * (1 + layer.vary * chance.Next()),
           static_cast<std::size_t>(std::max(0.0f, when) * kRate), chance, sound);
    }
  }
  if (const float room = json.value("room", 0.0f); room > 0) AddRoom(room, sound);

  float peak = 0;
  for (const float sample : sound) peak = std::max(peak, std::abs(sample));
  if (peak == 0) throw std::runtime_error("it is silent");
  const float scale = std::min(json.value("loudness", 0.1f) / Loudness(sound), 0.9f / peak);

  std::vector<std::int16_t> samples;
  samples.reserve(sound.size());
  for (const float sample : sound) samples.push_back(static_cast<std::int16_t>(std::lround(32767 * scale * sample)));
  while (!samples.empty() && std::abs(samples.back()) < 4) samples.pop_back();
  const std::size_t fade = std::min<std::size_t>(samples.size(), 256);
  for (std::size_t i = 0; i < fade; ++i) {
    std::int16_t& sample = samples[samples.size() - 1 - i];
    sample = static_cast<std::int16_t>(sample * static_cast<int>(i) / static_cast<int>(fade));
  }
  return samples;
} catch (const nlohmann::json::exception& error) {
  throw std::runtime_error(error.what());
}
