#pragma once
#include <pugixml.hpp>

#include "engine/scene/Template.h"

namespace engine {

// Makes a template of its XML text. Whatever the text names has to exist.
class TemplateReader {
 public:
  TemplateReader(std::string_view xml, std::string fileName);
  std::shared_ptr<const Template> Read();

 private:
  // Fields are set when the whole tree is there, since they may lead anywhere in it.
  struct Task {
    Ref<Component> component;
    pugi::xml_node element;
    std::string field;  // the one that an offered attribute sets; else all that the element names
    std::string text;
  };

  Owned<Object> ReadObject(const pugi::xml_node& element, bool isRoot);
  void ReadObjects(const pugi::xml_node& element, Object& parent);
  Ref<Object> Find(const pugi::xml_node& element, const Object& root, std::string_view path) const;
  void ReadInside(const pugi::xml_node& element, Object& object);
  void ReadOverride(const pugi::xml_node& element, Object& object);
  template <class T>
  void ReadSecondPlace(const pugi::xml_node& element, Object& object);
  void ReadComponent(const pugi::xml_node& element, Object& object);
  void ReadOffers(const pugi::xml_node& element);
  // False when it is no attribute of objects.
  bool ReadPlace(const pugi::xml_attribute& attribute, Object& object);
  void ReadOffered(const pugi::xml_attribute& attribute, const pugi::xml_node& element, Object& object,
                   const Template& used);
  void RunTask(const Task& task);
  void Check(const Component& component);
  [[noreturn]] void Fail(const pugi::xml_node& at, const std::string& why) const;

  std::string m_xml;
  std::string m_fileName;
  pugi::xml_document m_document;
  std::shared_ptr<Template> m_template;
  std::vector<Task> m_tasks;
  int m_depth = 0;
  bool m_isPart = false;
};

}  // namespace engine
