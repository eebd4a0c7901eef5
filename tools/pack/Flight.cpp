#include "tools/pack/Flight.h"

#include <array>
#include <cmath>
#include <cstring>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <numbers>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "engine/core/Json.h"

namespace pack {
namespace {

using Triple = std::array<float, 3>;

struct Figure {
  std::string shape = "point";
  Triple size{1, 1, 0};
  Triple centre{0, 0, 0};
  float rounds = 1;
  float at = 0;
  float spread = 0;
  float travel = 0.5f;
  bool upright = false;
  std::string ease = "InOutSine";
  FIELDS(shape, size, centre, rounds, at, spread, travel, upright, ease)
};

struct Turn {
  float at = 0;
  Triple angles{0, 0, 0};
  std::string ease = "Linear";
  FIELDS(at, angles, ease)
};

struct Recipe {
  std::string part;
  int count = 104;
  float length = 4;
  std::string whole;
  std::vector<Turn> turns;
  std::vector<Figure> figures;
  FIELDS(part, count, length, whole, turns, figures)
};

struct Pose {
  glm::vec3 place{0, 0, 0};
  glm::vec3 angles{0, 0, 0};
};

constexpr float kTurn = 2 * std::numbers::pi_v<float>;

glm::vec3 Vector(const Triple& triple) { return {triple[0], triple[1], triple[2]}; }

// A point of a flat line that is 2 wide and high; `way` runs from 0 to 1.
glm::vec2 OnLine(const Figure& figure, float way) {
  const float turn = kTurn * way * figure.rounds;
  if (figure.shape == "point") return {0, 0};
  if (figure.shape == "ring") return {std::sin(turn), std::cos(turn)};
  if (figure.shape == "heart") {
    const float sine = std::sin(turn);
    return {sine * sine * sine,
            (13 * std::cos(turn) - 5 * std::cos(2 * turn) - 2 * std::cos(3 * turn) - std::cos(4 * turn) + 2.5f) / 15};
  }
  throw std::runtime_error("no such shape: " + figure.shape);
}

// Where the card stands that is `way` along, from 0 to 1.
Pose Stand(const Figure& figure, float way) {
  Pose pose;
  const glm::vec3 size = Vector(figure.size);
  if (figure.shape == "column" || figure.shape == "globe") {
    // Around the upright axis, looking away from it; the cards of a globe lie along a line wound from pole to pole.
    const bool globe = figure.shape == "globe";
    const float height = 1 - 2 * way;
    const float up = globe ? std::asin(height) : 0;
    const float around = kTurn * way * figure.rounds;
    pose.place = {std::cos(up) * std::sin(around), height, -std::cos(up) * std::cos(around)};
    pose.angles = {glm::degrees(up), -std::remainder(glm::degrees(around), 360.0f), 0};  // the short way to the front
  } else {
    const glm::vec2 here = OnLine(figure, way);
    pose.place = {here, way};
    const glm::vec2 ahead = OnLine(figure, way + 0.001f) - OnLine(figure, way - 0.001f);
    if (!figure.upright && glm::length(ahead) > 0) pose.angles.z = glm::degrees(std::atan2(ahead.y, ahead.x));
  }
  pose.place = pose.place * size + Vector(figure.centre);
  return pose;
}

struct Key {
  float time;
  Pose pose;
  const std::string* ease;
  bool here = false;  // where the card was when the clip began
};

// A card leaves each figure in time to reach the next.
std::vector<Key> KeysOf(const Recipe& recipe, int card) {
  const float way = static_cast<float>(card) / static_cast<float>(recipe.count);
  std::vector<Key> keys;
  for (const Figure& figure : recipe.figures) {
    const float arrival = figure.at + figure.spread * way;
    if (!keys.empty() && arrival - figure.travel > keys.back().time) {
      keys.push_back(keys.back());
      keys.back().time = arrival - figure.travel;
    }
    const bool here = figure.shape == "here";
    keys.push_back({arrival, here ? Pose() : Stand(figure, way), &figure.ease, here});
  }
  return keys;
}

std::string NameOfPart(std::string name, int card) {
  static constexpr std::array kSuits{"Spade", "Heart", "Club", "Diamond"};
  const int value = card % 13 + 1;
  const std::pair<const char*, std::string> words[] = {
      {"{card}", std::to_string(card)},
      {"{suit}", kSuits[static_cast<std::size_t>(card / 13 % 4)]},
      {"{value}", (value < 10 ? "0" : "") + std::to_string(value)},
  };
  for (const auto& [place, word] : words) {
    if (const auto at = name.find(place); at != name.npos) name.replace(at, std::strlen(place), word);
  }
  return name;
}

void WriteTrack(std::ostream& out, const char* what, const std::string& path, const std::vector<Key>& keys,
                glm::vec3 Pose::*value) {
  out << "  <" << what << " path=\"" << path << "\">";
  for (const Key& key : keys) {
    const glm::vec3& now = key.pose.*value;
    out << key.time << ": ";
    if (key.here) {
      out << "here; ";
    } else {
      out << now.x << ' ' << now.y << ' ' << now.z << ' ' << *key.ease << "; ";
    }
  }
  out << "</" << what << ">\n";
}

}  // namespace

std::string MakeFlight(const std::string& text) {
  Recipe recipe;
  engine::FromText(text, recipe);
  std::ostringstream out;
  out << "<Clip length=\"" << recipe.length << "\">\n";
  if (!recipe.turns.empty()) {
    std::vector<Key> keys;
    for (const Turn& turn : recipe.turns) keys.push_back({turn.at, {{}, Vector(turn.angles)}, &turn.ease});
    WriteTrack(out, "angles", recipe.whole, keys, &Pose::angles);
  }
  for (int card = 0; card < recipe.count; ++card) {
    const std::vector<Key> keys = KeysOf(recipe, card);
    const std::string path = NameOfPart(recipe.part, card);
    WriteTrack(out, "position", path, keys, &Pose::place);
    WriteTrack(out, "angles", path, keys, &Pose::angles);
  }
  out << "</Clip>\n";
  return out.str();
}

}  // namespace pack
