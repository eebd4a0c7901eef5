#include "game/themes/ButtonTheme.h"

#include "engine/scene/Register.h"
#include "game/data/events/TAEvents.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"
#include "game/tasks/guide/TaskGuide.h"
#include "game/themes/Theme.h"

namespace UI_B {

COMPONENT(ButtonTheme)

void ButtonTheme::OnStart() {
  Nubra::EventSystem::S()->Register(DatasChangedMessage::RefreshTheme,
                                    engine::Bind<&ButtonTheme::OnRefreshTheme>(this));
  OnRefreshTheme(0, {});
}

void ButtonTheme::OnRefreshTheme(int, const engine::Values&) {
  m_imageNewtag->SetActive(DataMgr::S()->theme->GetThemeHasNewV());
}

void ButtonTheme::OnClick() {
  TAData::Event::Send(TAData::Event::button{TAData::Event::button::type::themes});
  // The first new things are tried out where the game stays in sight.
  BagDialog::Show(TaskGuide::S()->IsThemeGuideWorking() ? BagDialog::eBagType::GAME : m_bagType);
}

}  // namespace UI_B
