#pragma once
#include "engine/core/Event.h"
#include "game/cloud/backup/CloudBackupTypes.h"
#include "game/cloud/backup/CloudReply.h"
#include "game/framework/timers/TimerHelper.h"

namespace CloudBackup::Runtime {

// The wait for an answer of the cloud. One comes in any case: after 30 seconds without any, a failure.
//
//   m_login.Await(EnumActionType::DeviceLogin, true, engine::Bind<&CloudBackupMgr::OnDeviceLogin>(this));
//   BVCloudClient::DeviceLogin();
class CloudRequest : public engine::Target {
 public:
  using Answered = engine::Callback<const CloudReply&>;
  using Answers = engine::Event<const std::string&>;

  static constexpr float kLongestWait = 30;

  explicit CloudRequest(Answers& answers) : m_answers(answers) {}

  // Before the question is sent. The player may see that he has to wait.
  void Await(EnumActionType action, bool isShowLoadingBox, Answered answered);
  bool IsRunning() const { return static_cast<bool>(m_answered); }

 private:
  void OnAnswer(const std::string& text);

  Answers& m_answers;
  EnumActionType m_action{};
  Answered m_answered;
  Nubra::TimerHelper m_limit;
};

}  // namespace CloudBackup::Runtime
