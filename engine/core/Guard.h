#pragma once
#include <string>
#include <string_view>

namespace engine {

// Logs the exception that is being handled, with its call stack where it carries one. Only inside a catch.
void ReportException(std::string_view where);

// The call stack of the exception thrown last, a function a line.
std::string LastThrowStack();
// That of this moment, without the innermost functions (this one is the first) and at most so many.
std::string CallStack(int without, int most);

// Runs one callback: what it throws is logged, and the caller goes on. Tells whether it ended well.
template <class F>
bool Guard(std::string_view where, F&& run) {
  try {
    run();
    return true;
  } catch (...) {
    ReportException(where);
    return false;
  }
}

}  // namespace engine
