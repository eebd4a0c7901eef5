#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Object.h"

namespace engine {

// A template's text names something that does not exist. Tells file and line.
struct TemplateError : Error {
  using Error::Error;
};

// Objects that can be made again and again, from an XML text in a bundle (see README of assets/). It is read once into
// a sleeping object, which every making copies.
class Template {
 public:
  // "ui/MainButton" is the template MainButton of the bundle ui. None when there is no such asset; throws TemplateError
  // when it is faulty.
  static std::shared_ptr<const Template> Load(std::string_view name);
  static std::shared_ptr<const Template> FromText(std::string_view xml, const std::string& fileName);
  // They are kept once read. A test can put one there, with or without a bundle.
  static void Keep(std::string name, std::shared_ptr<const Template> read);
  static void ForgetAll();
  // Forgets those that nobody holds: most are read again in less than a millisecond.
  static void LetGo();

  // An active template becomes an active object: OnCreate and OnEnable run inside the call, OnStart later, so the
  // caller can set fields in between.
  Ref<Object> Make(const Ref<Object>& parent = nullptr) const;
  // To read its components without making an object of it.
  Ref<Object> GetSleeping() const { return m_object; }

 private:
  friend class TemplateReader;

  // An attribute that another template can set where it uses this one.
  struct Offer {
    std::string path;
    std::string component;
    std::string field;
  };

  Owned<Object> m_object;
  std::map<std::string, Offer, std::less<>> m_offers;
};

using TemplatePtr = std::shared_ptr<const Template>;

}  // namespace engine
