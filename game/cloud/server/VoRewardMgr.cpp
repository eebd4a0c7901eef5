#include "game/cloud/server/VoRewardMgr.h"

#include "game/cloud/server/VoIServer.h"
#include "game/data/JsonHelper.h"
#include "game/framework/events/HearOnce.h"
#include "game/native/LMPlinthMessenger.h"

void VoReward::SetJsonData(const engine::Json& data) {
  if (!JsonHelper::ContainsKey(data, "item")) return;
  rewardId = static_cast<RewardType>(JsonHelper::GetInt(data, "item"));
  const engine::Json* bonuses = engine::FindMember(data, "bonus");
  if (!bonuses || engine::KindOf(*bonuses) != engine::JsonKind::Array || engine::Size(*bonuses) == 0) return;
  rewardDetailTypes.clear();
  rewardDetailNums.clear();
  rewardDetailWeights.clear();
  for (std::size_t i = 0; i < engine::Size(*bonuses); ++i) {
    const engine::Json& bonus = engine::Item(*bonuses, i);
    if (engine::KindOf(bonus) != engine::JsonKind::Array || engine::Size(bonus) < 3) continue;
    rewardDetailTypes.push_back(static_cast<RewardDetailType>(JsonHelper::ToInt(engine::Item(bonus, 0))));
    rewardDetailNums.push_back(JsonHelper::ToInt(engine::Item(bonus, 1)));
    rewardDetailWeights.push_back(JsonHelper::ToInt(engine::Item(bonus, 2)));
  }
}

void VoRewardMgr::Query() {
  Nubra::HearOnce(VoIServer::eventRewardData, engine::Bind<&VoRewardMgr::OnRewardData>());
  VoIServer::QueryRewards();
}
void VoRewardMgr::OnRewardData(const engine::Json& result, OptionalText error, Text) {
  if (error) return;
  s_reward = {};
  s_reward.SetJsonData(result);
  eventRewardData.Raise(s_reward);
}

void VoRewardMgr::GetReward(VoReward::RewardType rewardId) {
  Nubra::HearOnce(VoIServer::eventGetRewards, engine::Bind<&VoRewardMgr::OnGetRewards>());
  VoIServer::GetRewards(static_cast<int>(rewardId));
}
void VoRewardMgr::OnGetRewards(const engine::Json&, OptionalText error, Text postData) {
  const engine::JsonValue sent = JsonHelper::ToObject(postData);
  s_reward = {};
  eventRewardResult.Raise(static_cast<VoReward::RewardType>(JsonHelper::GetInt(*sent, "id")), !error);
}
