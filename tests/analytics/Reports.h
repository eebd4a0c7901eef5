#pragma once
#include <string>
#include <string_view>

#include "phone/calls/NativeCalls.h"

// What the game tells the phone while this lives.
class Reports {
 public:
  Reports() { phone::NativeCalls::StartRecording(); }
  ~Reports() { phone::NativeCalls::StopRecording(); }

  // Since it was last asked, the calls of one method or of a few, each with its arguments: "track login {}; ".
  template <class... Names>
  std::string Take(Names... methods) {
    std::string text;
    for (const auto& call : phone::NativeCalls::StopRecording()) {
      if (!((call.method == methods) || ...)) continue;
      text += call.method;
      for (const auto& argument : call.arguments) text += " " + ToText(argument);
      text += "; ";
    }
    phone::NativeCalls::StartRecording();
    return text;
  }

 private:
  static std::string ToText(const engine::Value& value) {
    if (value.Is<bool>()) return value.As<bool>() ? "true" : "false";
    if (value.Is<std::string>()) return value.As<std::string>();
    if (value.Is<std::int64_t>()) return std::to_string(value.As<std::int64_t>());
    return std::to_string(value.As<double>());
  }
};
