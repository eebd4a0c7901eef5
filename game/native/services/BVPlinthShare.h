#pragma once
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Shapes.h"

// The phone's own way of sharing.
class BVPlinthShare {
 public:
  using Text = const std::string&;
  using OptionalText = const std::optional<std::string>&;

  // Whoever calls it sets KQJni::IsPausedByApp.
  static void ShareViaOS(OptionalText text, OptionalText url, OptionalText imageFilePath,
                         const engine::Rect& sourceRect = {});
  static void ShareViaAlbum(Text imageFilePath);
  static void ShareVideoViaAlbum(Text videoFilePath, Text title);

  static inline engine::Event<bool> eventShareResult;  // whether it was shared
  static void OnPlinthShareResult(const std::string& message) { eventShareResult.Raise(message == "true"); }
};
