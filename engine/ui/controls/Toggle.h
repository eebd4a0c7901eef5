#pragma once
#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {

class Toggle;

// At most one of its toggles is on.
class ToggleGroup : public Component {
 public:
  bool MayAllBeOff() const { return m_allOff; }
  Ref<Toggle> GetOn() const;

 private:
  bool m_allOff = false;
  FIELDS(m_allOff)
};

// On or off, changed by a tap. In a group the new one changes first, then the others go off and report, then the new
// one reports; tapping the one that is on changes nothing.
class Toggle : public Component, public ClickHandler {
 public:
  Event<bool>& Changed() { return m_changed; }
  bool IsOn() const { return m_on; }
  void SetOn(bool on);
  void SetOnQuietly(bool on);  // reports nothing
  bool IsInteractable() const { return m_interactable; }
  void SetInteractable(bool interactable) { m_interactable = interactable; }
  Ref<ToggleGroup> GetGroup() const { return m_group; }
  void SetGroup(const Ref<ToggleGroup>& group);

  void OnClick(const PointerEvent& event) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowMark();

  bool m_on = false;
  bool m_interactable = true;
  Ref<ToggleGroup> m_group;
  Ref<Object> m_mark;  // there while it is on
  Ref<Object> m_offMark;
  Event<bool> m_changed;
  FIELDS(m_on, m_interactable, m_group, m_mark, m_offMark)
};

}  // namespace engine
