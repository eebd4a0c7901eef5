#pragma once
#include "engine/ui/controls/InputField.h"

namespace UI_B {

// Takes letters, digits and plain signs, but no emoji and no other pictures.
class InputFieldMaskEmoji : public engine::InputField {
 public:
  // For other fields that are as strict.
  static void ValidateInput(std::string& text, int& charIndex, char32_t& addedChar);

 protected:
  void OnStart() override;
};

}  // namespace UI_B
