#include "game/analytics/services/BVABTest.h"

void BVABTest::OnABDataDidChange(const std::string&, const engine::Json& message) {
  const engine::Json* data = engine::FindMember(message, "data");
  int code = 0;
  if (data && engine::KindOf(*data) == engine::JsonKind::Whole) engine::FromJson(*data, code);
  eventReady.Raise(code);
}
