#include "engine/scene/Template.h"
namespace engine {
std::shared_ptr<const Template> Template::Load(std::string_view) { return nullptr; }
Ref<Object> Template::Make(const Ref<Object>& parent) const { return Object::Copy(m_object, parent); }
}  // namespace engine
