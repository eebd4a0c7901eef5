#include "game/cloud/backup/CloudRequest.h"

#include "game/cloud/backup/CloudBackupMgr.h"
#include "game/cloud/backup/UIHelperBase.h"
#include "game/framework/events/HearOnce.h"

namespace CloudBackup::Runtime {

void CloudRequest::Await(EnumActionType action, bool isShowLoadingBox, Answered answered) {
  m_action = action;
  m_answered = std::move(answered);
  Nubra::HearOnce(m_answers, engine::Bind<&CloudRequest::OnAnswer>(this));
  m_limit.Clear();
  m_limit.Add(Nubra::Timer::S()->Post2Scale(engine::Bind(this, [this](int) { OnAnswer({}); }), kLongestWait));
  if (isShowLoadingBox) CloudBackupMgr::Instance()->GetUIHelper().ShowLoadingBoxUI(m_action, true);
}

void CloudRequest::OnAnswer(const std::string& text) {
  m_answers.Remove(engine::Bind<&CloudRequest::OnAnswer>(this));
  m_limit.Clear();
  const Answered answered = std::exchange(m_answered, nullptr);
  engine::Guard("the loading box",
                [this] { CloudBackupMgr::Instance()->GetUIHelper().ShowLoadingBoxUI(m_action, false); });
  answered(CloudReply(text));
}

}  // namespace CloudBackup::Runtime
