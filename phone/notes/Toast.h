#pragma once
#include <string>

namespace phone {

// A line at the lower edge that goes by itself; a new one takes the place of the last.
void ShowToast(const std::string& text);

}  // namespace phone
