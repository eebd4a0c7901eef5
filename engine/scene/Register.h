#pragma once
#include <concepts>
#include <memory>
#include <new>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Fields.h"
#include "engine/scene/Component.h"

namespace pugi {
class xml_node;
}

namespace engine {

class Clip;
class Template;
class Texture;
struct Sprite;

// Turns a template's text into the value of the one field that it names.
class FieldSetter {
 public:
  template <class T>
  void operator()(std::string_view name, T& field) {
    if (m_found || !Fits(name)) return;
    m_found = true;
    Read(field);
  }

 private:
  friend class TemplateReader;
  using Visit = void (*)(void* record, FieldSetter& setter);

  template <class T>
  struct Kind {
    static constexpr bool isRef = false;
    static constexpr bool isList = false;
  };
  template <class T>
  struct Kind<Ref<T>> : Kind<void> {
    static constexpr bool isRef = true;
    using Type = T;
  };
  template <class T>
  struct Kind<std::vector<T>> : Kind<void> {
    static constexpr bool isList = true;
    using Type = T;
  };

  template <class T>
  void Read(T& field) {
    if constexpr (requires { ReadText(field); }) {
      ReadText(field);
    } else if constexpr (NamedEnum<T>) {
      const auto value = ValueOf<T>(m_text);
      if (!value) Fail("there is no value of this name");
      field = *value;
    } else if constexpr (Kind<T>::isRef) {
      field = nullptr;
      if (m_text.empty()) return;
      field = FindObject(*m_root, m_text)->template Get<typename Kind<T>::Type>();
      if (!field) Fail("the object has no such component");
    } else if constexpr (Kind<T>::isList) {
      if (!m_element) field.clear();
      while (NextItem()) {
        typename Kind<T>::Type item{};
        Read(item);
        field.push_back(std::move(item));
      }
    } else if constexpr (HasFields<T>) {
      ReadRecord(&field, [](void* record, FieldSetter& setter) { VisitFields(*static_cast<T*>(record), setter); });
    } else {
      Fail("a template can't set this field");
    }
  }

  void ReadText(bool& value) const;
  void ReadText(int& value) const;
  void ReadText(std::int64_t& value) const;
  void ReadText(float& value) const;
  void ReadText(double& value) const;
  void ReadText(std::string& value) const;
  void ReadText(glm::vec2& value) const;
  void ReadText(glm::vec3& value) const;
  void ReadText(glm::vec4& value) const;
  void ReadText(Color& value) const;
  void ReadText(Rect& value) const;
  void ReadText(std::shared_ptr<const Sprite>& value) const;
  void ReadText(std::shared_ptr<Texture>& value) const;
  void ReadText(std::shared_ptr<const Clip>& value) const;
  void ReadText(std::shared_ptr<const Template>& value) const;
  void ReadText(Ref<Object>& value) const;

  // A template may leave out the m_ of a field's name.
  bool Fits(std::string_view field) const;
  // By its path from the root, or by as much of the path's end as no other object shares. Throws Error.
  static Ref<Object> FindObject(const Object& root, std::string_view path);
  void ReadRecord(void* record, Visit visit);
  bool NextItem();
  void Set(const Object& root, void* record, Visit visit);
  [[noreturn]] void Fail(const std::string& why) const;
  // So many numbers, or sizes of the style sheet; 0 when there are more or fewer, or something else.
  static int ReadNumbers(std::string_view text, float* values, int fewest, int most);
  static void SetField(std::string_view name, std::string_view text, const Object& root, void* record, Visit visit);
  // Every attribute and element names a field of the record.
  static void SetFields(const pugi::xml_node& element, const Object& root, void* record, Visit visit);

  std::string_view m_name;
  std::string_view m_text;
  const pugi::xml_node* m_element = nullptr;  // for what is written as an element of its own
  const Object* m_root = nullptr;             // where paths begin
  std::string_view m_items;                   // the rest of a list
  bool m_oneItem = true;
  bool m_found = false;
};

// Copies a component's fields; what leads to something inside the copied tree then leads to its copy.
class FieldCopier {
 public:
  FieldCopier(const void* from, void* to) : m_from(static_cast<const char*>(from)), m_to(static_cast<char*>(to)) {}

  template <class T>
  void operator()(std::string_view, const T& field) const {
    Copy(field, *reinterpret_cast<T*>(m_to + (reinterpret_cast<const char*>(&field) - m_from)));
  }

 private:
  template <class T>
  static void Copy(const T& from, T& to) {
    if constexpr (HasFields<T> && !std::is_trivially_copyable_v<T>) {
      VisitFields(from, FieldCopier(&from, &to));
    } else {
      to = from;
    }
  }
  template <class T>
  static void Copy(const std::vector<T>& from, std::vector<T>& to) {
    if constexpr (std::is_class_v<T> && !std::is_same_v<T, std::string>) {
      to.resize(from.size());
      for (std::size_t i = 0; i < from.size(); ++i) Copy(from[i], to[i]);
    } else {
      to = from;
    }
  }
  template <class T>
  static void Copy(const Ref<T>& from, Ref<T>& to) {
    T* const target = from.Get();
    to = from;
    if (!target) return;
    if constexpr (std::is_same_v<T, Object>) {
      if (Object* copy = CopyOf(*target)) to = copy;
    } else if constexpr (std::derived_from<T, Component>) {
      if (Component* copy = CopyOf(*target)) to = static_cast<T*>(copy);
    } else if (auto* component = dynamic_cast<const Component*>(target)) {
      if (Component* copy = CopyOf(*component)) to = dynamic_cast<T*>(copy);
    }
  }
  // None for what lies outside the tree that is being copied.
  static Object* CopyOf(const Object& object) { return object.m_copy; }
  static Component* CopyOf(const Component& component) { return component.m_copy; }

  const char* m_from;
  char* m_to;
};

template <class T>
Owned<Component> MakeComponent(const ComponentType& type) {
  static ListenerMembers listeners;
  struct Memory {
    void* place = ::operator new(sizeof(T));
    ~Memory() { ::operator delete(place); }
  } memory;
  T* made = nullptr;
  {
    const ListenerMembers::Watch watch(listeners, memory.place, sizeof(T));
    made = new (memory.place) T;
  }
  Component& component = *made;
  component.m_type = &type;
  component.m_listeners = &listeners;
  component.m_begin = std::exchange(memory.place, nullptr);
  return Adopt(made);
}

template <class T>
std::string_view RawTypeName() {
  return __PRETTY_FUNCTION__;
}

struct MethodLister {
  std::vector<ComponentType::Method>& methods;

  template <auto Method>
  void operator()(std::string_view name) const {
    using Class = typename MethodTraits<decltype(Method)>::Class;
    using Plain = std::remove_const_t<Class>;
    ComponentType::Method method{name};
    if constexpr (std::is_invocable_v<decltype(Method), Class&>) {
      method.bind = [](Component& target) { return Callback<>(Bind<Method>(static_cast<Plain*>(&target))); };
    } else if constexpr (std::is_invocable_v<decltype(Method), Class&, const std::string&>) {
      method.bindText = [](Component& target) {
        return Callback<const std::string&>(Bind<Method>(static_cast<Plain*>(&target)));
      };
    } else {
      method.bindNumber = [](Component& target) { return Callback<float>(Bind<Method>(static_cast<Plain*>(&target))); };
    }
    methods.push_back(method);
  }
};

// A private override can't be named here, which tells as much as one of another class.
#define ENGINE_OVERRIDES(T, method) \
  (!requires { requires std::is_same_v<decltype(&T::method), decltype(&Component::method)>; })

struct ComponentOverrides {
  template <class T>
  static constexpr bool kFrame = ENGINE_OVERRIDES(T, OnFrame);
  template <class T>
  static constexpr bool kLateFrame = ENGINE_OVERRIDES(T, OnLateFrame);
  template <class T>
  static constexpr bool kProgram = ENGINE_OVERRIDES(T, OnPause) || ENGINE_OVERRIDES(T, OnFocus) ||
                                   ENGINE_OVERRIDES(T, OnQuit);
};
#undef ENGINE_OVERRIDES

bool RegisterComponentType(std::string_view rawName, ComponentType type);

template <class T>
bool RegisterComponent() {
  ComponentType type;
  type.type = &typeid(T);
  type.make = &MakeComponent<T>;
  type.set = [](Component& component, FieldSetter& setter) { VisitFields(static_cast<T&>(component), setter); };
  type.copy = [](const Component& from, Component& to) {
    const T& source = static_cast<const T&>(from);
    VisitFields(source, FieldCopier(&source, &static_cast<T&>(to)));
  };
  MethodLister lister{type.methods};
  FieldAccess::Methods<T>(lister);
  type.hearsFrames = ComponentOverrides::kFrame<T>;
  type.hearsLateFrames = ComponentOverrides::kLateFrame<T>;
  type.hearsProgram = ComponentOverrides::kProgram<T>;
  return RegisterComponentType(RawTypeName<T>(), std::move(type));
}

}  // namespace engine

// In a component's .cpp, inside its namespace: templates can name it from now on, and objects can have it.
#define COMPONENT(Type) [[maybe_unused]] static const bool s_registered##Type = ::engine::RegisterComponent<Type>();
