#pragma once
#include "engine/scene/Component.h"
#include "phone/cloud/Profiles.h"

namespace engine {
class Button;
class InputField;
}  // namespace engine

namespace phone {

// Asks under whose name the progress is kept: one from the backup folder, or a new one.
class ProfilePanel : public engine::Component {
 public:
  using Profile = BackupFolder::Profile;
  using Choice = std::optional<Profile>;  // none: he'd rather not say
  static void Show(engine::Callback<const Choice&> answered);

 protected:
  void OnStart() override;

 private:
  void Fill(const Profiles::Found& found);
  void CheckName();
  void Add();
  void Close() { Answer({}); }
  void Answer(const Choice& choice);

  engine::Ref<engine::Object> m_list;
  engine::Ref<engine::Object> m_more;  // softens the lower end of a list that goes on
  engine::Ref<engine::InputField> m_name;
  engine::Ref<engine::Button> m_buttonNew;
  engine::Callback<const Choice&> m_answered;
  Profiles::Found m_found;
  FIELDS(m_list, m_more, m_name, m_buttonNew)
  METHODS(Add, Close)
};

}  // namespace phone
