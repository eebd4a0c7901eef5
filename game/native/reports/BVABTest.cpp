#include "game/native/reports/BVABTest.h"

#include "game/framework/settings/JsonHelper.h"

void BVABTest::OnABDataDidChange(const std::string&, const engine::Json& message) {
  eventReady.Raise(JsonHelper::GetInt(message, "data"));
}
