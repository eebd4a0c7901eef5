#pragma once
#include "game/framework/events/HearOnce.h"
#include "game/framework/settings/JsonHelper.h"
#include "game/native/LMPlinthMessenger.h"

// The phone's answer, as the event wants it.
inline void RaiseWith(const engine::Event<LMPlinthMessenger::Text>& event, LMPlinthMessenger::Text answer) {
  event.Raise(answer);
}
inline void RaiseWith(const engine::Event<const engine::Json&>& event, LMPlinthMessenger::Text answer) {
  event.Raise(*JsonHelper::ToObject(answer));
}
template <class Record>
void RaiseWith(const engine::Event<const Record&>& event, LMPlinthMessenger::Text answer) {
  const engine::JsonValue data = JsonHelper::ToObject(answer);
  Record record;
  JsonHelper::ReadFields(*data, record);
  record.Read(*data);
  event.Raise(record);
}

template <const auto& kEvent>
void PassOn(LMPlinthMessenger::Text answer) {
  if (!kEvent.IsEmpty()) RaiseWith(kEvent, answer);
}

// From the phone's event to one that tells the same: as a text; as JSON, null for what is none; or as a record, which
// has FIELDS and a Read for what isn't called like one of them. It is only read while somebody listens.
//
//   Relay<eventAuth>(LMPlinthMessenger::eventCloudAuth);
template <const auto& kEvent>
void Relay(LMPlinthMessenger::TextEvent& event) {
  Nubra::HearOnce(event, engine::Bind<&PassOn<kEvent>>());
}
