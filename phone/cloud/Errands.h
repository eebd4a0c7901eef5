#pragma once
#include <functional>
#include <memory>
#include <optional>

namespace phone {

// Work that waits for a disk, beside the frames and one after the other. What follows runs in a later frame, at the
// earliest so many seconds after the call. The end of the program waits for what is still to be written.
//
//   Errands::Run([path] { return Read(path); }, [](const std::string& text) { Show(text); });
class Errands {
 public:
  template <class Work, class Then>
  static void Run(Work work, Then then, float seconds = 0) {
    const auto result = std::make_shared<std::optional<std::invoke_result_t<Work>>>();
    Start([result, work = std::move(work)]() mutable { *result = work(); },
          [result, then = std::move(then)] { then(std::move(**result)); }, seconds);
  }

 private:
  static void Start(std::function<void()> work, std::function<void()> then, float seconds);
};

}  // namespace phone
