#include <charconv>
#include <pugixml.hpp>

#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Register.h"
#include "engine/scene/Template.h"
#include "engine/ui/Style.h"

namespace engine {

void FieldSetter::Fail(const char* why) const {
  throw Error(std::string(m_name) + "=\"" + std::string(m_text) + "\": " + why);
}

bool FieldSetter::Fits(std::string_view field) const {
  if (field == m_name) return true;
  return field.starts_with("m_") && field.substr(2) == m_name;
}

// Reads a number off the front of the text, after spaces and commas.
template <class T>
static bool TakeNumber(std::string_view& text, T& value) {
  const auto begin = text.find_first_not_of(" ,");
  if (begin == text.npos) return false;
  text.remove_prefix(begin);
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc()) return false;
  text.remove_prefix(static_cast<std::size_t>(end - text.data()));
  return text.empty() || text.front() == ' ' || text.front() == ',';
}

// So many numbers, neither more nor less.
template <class T>
static bool ReadNumbers(std::string_view text, T* values, int count) {
  for (int i = 0; i < count; ++i) {
    if (!TakeNumber(text, values[i])) return false;
  }
  return text.find_first_not_of(' ') == text.npos;
}

void FieldSetter::ReadText(bool& value) const {
  if (m_text != "true" && m_text != "false") Fail("expected true or false");
  value = m_text == "true";
}
void FieldSetter::ReadText(int& value) const {
  if (!ReadNumbers(m_text, &value, 1)) Fail("expected a whole number");
}
void FieldSetter::ReadText(std::int64_t& value) const {
  if (!ReadNumbers(m_text, &value, 1)) Fail("expected a whole number");
}
void FieldSetter::ReadText(float& value) const {
  if (ReadNumbers(m_text, &value, 1)) return;
  const auto size = Style::FindSize(m_text);
  if (!size) Fail("expected a number, or a size of the style sheet");
  value = *size;
}
void FieldSetter::ReadText(double& value) const {
  if (!ReadNumbers(m_text, &value, 1)) Fail("expected a number");
}
void FieldSetter::ReadText(std::string& value) const { value = m_text; }
void FieldSetter::ReadText(glm::vec2& value) const {
  if (!ReadNumbers(m_text, &value.x, 2)) Fail("expected two numbers");
}
void FieldSetter::ReadText(glm::vec3& value) const {
  float numbers[3] = {0, 0, 0};
  if (!ReadNumbers(m_text, numbers, 3) && !ReadNumbers(m_text, numbers, 2)) Fail("expected two or three numbers");
  value = {numbers[0], numbers[1], numbers[2]};
}
void FieldSetter::ReadText(glm::vec4& value) const {
  float numbers[4] = {0, 0, 0, 0};
  if (!ReadNumbers(m_text, numbers, 4)) {
    if (!ReadNumbers(m_text, numbers, 1)) Fail("expected four numbers, or one for all sides");
    numbers[1] = numbers[2] = numbers[3] = numbers[0];
  }
  value = {numbers[0], numbers[1], numbers[2], numbers[3]};
}
void FieldSetter::ReadText(Color& value) const {
  const auto color = Style::FindColor(m_text);
  if (!color) Fail("there is no such colour");
  value = *color;
}
void FieldSetter::ReadText(Rect& value) const {
  float numbers[4] = {0, 0, 0, 0};
  if (!ReadNumbers(m_text, numbers, 4)) Fail("expected four numbers: left, bottom, width, height");
  value = {{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
}

// An empty text takes away what a used template had there.
void FieldSetter::ReadText(SpritePtr& value) const {
  value = m_text.empty() ? nullptr : Sprite::Load(m_text);
  if (!value && !m_text.empty()) Fail("there is no such sprite");
}
void FieldSetter::ReadText(TexturePtr& value) const {
  SpritePtr sprite;
  ReadText(sprite);
  value = sprite ? sprite->texture : nullptr;
}
void FieldSetter::ReadText(ClipPtr& value) const {
  value = m_text.empty() ? nullptr : LoadClip(m_text);
  if (!value && !m_text.empty()) Fail("there is no such clip");
}
void FieldSetter::ReadText(TemplatePtr& value) const {
  value = m_text.empty() ? nullptr : Template::Load(m_text);
  if (!value && !m_text.empty()) Fail("there is no such template");
}

void FieldSetter::ReadText(Ref<Object>& value) const { value = m_text.empty() ? nullptr : FindObject(); }

Ref<Object> FieldSetter::FindObject() const {
  auto found = m_root->Find(m_text);
  if (!found) Fail("there is no object at this path");
  return found;
}

// The next item of a text that is parted by semicolons; an element is one item itself.
bool FieldSetter::NextItem() {
  if (m_element) return std::exchange(m_oneItem, false);
  if (m_items.empty()) return false;
  const auto end = std::min(m_items.find(';'), m_items.size());
  m_text = m_items.substr(0, end);
  while (m_text.starts_with(' ')) m_text.remove_prefix(1);
  while (m_text.ends_with(' ')) m_text.remove_suffix(1);
  m_items.remove_prefix(std::min(end + 1, m_items.size()));
  return true;
}

void FieldSetter::ReadRecord(void* record, Visit visit) {
  if (!m_element) Fail("expected an element of its own");
  SetFields(*m_element, *m_root, record, visit);
}

void FieldSetter::SetFields(const pugi::xml_node& element, const Object& root, void* record, Visit visit) {
  const auto set = [&](FieldSetter& setter) {
    setter.m_root = &root;
    setter.m_items = setter.m_text;
    visit(record, setter);
    if (!setter.m_found) setter.Fail("there is no field of this name");
  };
  for (const auto& attribute : element.attributes()) {
    FieldSetter setter;
    setter.m_name = attribute.name();
    setter.m_text = attribute.value();
    set(setter);
  }
  for (const auto& child : element.children()) {
    if (child.type() != pugi::node_element) continue;
    FieldSetter setter;
    setter.m_name = child.name();
    setter.m_text = child.child_value();
    setter.m_element = &child;
    set(setter);
  }
}

}  // namespace engine
