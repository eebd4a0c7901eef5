#include "phone/calls/NativeCalls.h"

#include <deque>
#include <map>
#include <optional>

#include "engine/core/Log.h"
#include "engine/scene/World.h"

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

static std::deque<Message> s_waiting;

void Messages::Send(Message message) { s_waiting.push_back(std::move(message)); }

void Messages::Deliver() {
  // One of them may pause the game.
  for (std::size_t left = s_waiting.size(); left > 0 && !engine::World::IsPaused(); --left) {
    const Message message = std::move(s_waiting.front());
    s_waiting.pop_front();
    const auto object = engine::Object::FindInScenes(message.object);
    if (!object || !engine::CallMethod(*object, message.method, message.text)) {
      engine::Log::Warning("nobody hears " + message.method + ", which the phone has told " + message.object);
    }
  }
}

[[maybe_unused]] static const bool s_added = [] {
  engine::World::AddSystem(engine::World::Phase::Messages, &Messages::Deliver);
  return true;
}();

}  // namespace phone
