#include "game/cloud/server/VoIServer.h"

#include "engine/web/WebRequest.h"
#include "game/data/JsonHelper.h"
#include "game/native/KQJni.h"
#include "game/native/VoConst.h"

VoIServer::Reply VoIServer::ReadReply(const std::string& text) {
  if (text.empty()) return {};
  engine::JsonValue reply = JsonHelper::ToObject(text);
  if (engine::KindOf(*reply) == engine::JsonKind::Null) return {{}, "JsonException"};
  const engine::Json* error = engine::FindMember(*reply, "err");
  if (error && engine::KindOf(*error) == engine::JsonKind::Text) return {{}, JsonHelper::FindString(*reply, "err")};
  return {std::move(reply), {}};
}

static void PostRequest(const char* path, const std::string& data, VoIServer::OnServerResponse& event) {
  std::string url = std::string(VoConst::kVoUrl) + path;
  if (!url.starts_with("https://")) url.clear();  // what isn't secret isn't said: such a request fails by itself
  const auto request = engine::WebRequest::Post(url, data, "application/json");
  request->SetTimeLimit(60)->OnDone([data, &event](engine::WebRequest& done) {
    VoIServer::Reply reply;
    if (done.GetStatus() == 0) {
      reply.error = done.GetError();
    } else if (done.GetStatus() >= 400) {
      reply.error = "HTTP " + std::to_string(done.GetStatus());
    } else {
      reply = VoIServer::ReadReply(done.GetBody());
    }
    event.Raise(*reply.result, reply.error, data);
  });
  request->Send();
}

struct Question {
  std::string uid = KQJni::GetDeviceId();
  FIELDS(uid)
};
struct Claim : Question {
  int id = 0;
  FIELDS(id)
};

void VoIServer::QueryRewards() { PostRequest(VoConst::kUserInfoData, engine::ToText(Question()), eventRewardData); }
void VoIServer::GetRewards(int rewardId) {
  Claim claim;
  claim.id = rewardId;
  PostRequest(VoConst::kUserGetReward, engine::ToText(claim), eventGetRewards);
}
