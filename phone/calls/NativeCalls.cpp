#include "phone/calls/NativeCalls.h"

#include <map>
#include <optional>

namespace phone {

using Name = std::pair<std::string, std::string>;

// Finds a name without making texts of it first.
struct NameLess {
  using is_transparent = void;
  template <class A, class B>
  bool operator()(const A& a, const B& b) const {
    const int order = std::string_view(a.first).compare(b.first);
    return order ? order < 0 : std::string_view(a.second) < std::string_view(b.second);
  }
};

static std::optional<std::vector<RecordedCall>> s_recorded;

void NativeCalls::StartRecording() { s_recorded.emplace(); }

std::vector<RecordedCall> NativeCalls::StopRecording() {
  auto calls = s_recorded ? std::move(*s_recorded) : std::vector<RecordedCall>();
  s_recorded.reset();
  return calls;
}

static std::map<Name, NativeHandler, NameLess>& Handlers() {
  static std::map<Name, NativeHandler, NameLess> handlers;
  return handlers;
}

void NativeCalls::Add(std::string_view classPath, std::string_view method, NativeHandler handler) {
  Handlers()[{std::string(classPath), std::string(method)}] = handler;
}

engine::Value NativeCalls::Dispatch(std::string_view classPath, std::string_view method, engine::Values arguments) {
  const auto& handlers = Handlers();
  const auto at = handlers.find(std::pair(classPath, method));
  if (at == handlers.end()) {
    throw UnknownCall("the phone has no " + std::string(classPath) + "." + std::string(method));
  }
  if (s_recorded) s_recorded->push_back({std::string(classPath), std::string(method), arguments});
  return at->second.call(at->second.function, arguments);
}

static std::vector<Message>& Waiting() {
  static std::vector<Message> waiting;
  return waiting;
}

engine::Event<const Message&>& Messages::Received() {
  static engine::Event<const Message&> received;
  return received;
}

void Messages::Send(Message message) { Waiting().push_back(std::move(message)); }

void Messages::Deliver() {
  if (Waiting().empty()) return;
  for (const auto& message : std::exchange(Waiting(), {})) Received().Raise(message);
}

}  // namespace phone
