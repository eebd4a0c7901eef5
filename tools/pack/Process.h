#pragma once
#include <string>
#include <vector>

namespace pack {

// Runs a program and waits for it. Throws std::runtime_error when there is none, or when it says that it failed.
void Run(const std::vector<std::string>& command);

}  // namespace pack
