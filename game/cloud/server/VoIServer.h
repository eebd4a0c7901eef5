#pragma once
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Json.h"

// The game's own server. It has no address yet (VoConst::kVoUrl), so each question is answered with an error.
class VoIServer {
 public:
  // The reply; why there is none; and what was sent. A reply without words is null, and no error.
  using OnServerResponse = engine::Event<const engine::Json&, const std::optional<std::string>&, const std::string&>;

  static void QueryRewards();
  static void GetRewards(int rewardId);
  static inline OnServerResponse eventRewardData;
  static inline OnServerResponse eventGetRewards;

  // What the server has said, or the error that it speaks of.
  struct Reply {
    engine::JsonValue result;
    std::optional<std::string> error;
  };
  static Reply ReadReply(const std::string& text);
};
