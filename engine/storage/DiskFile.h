#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The ways in which whole files are read and written, by their full path.

// With all folders above it, where they are missing. Throws FileError.
void MakeDiskFolder(const std::string& path);

// None when there is no such file; throws FileError when there is one that can't be read.
std::optional<std::string> ReadDiskFile(const std::string& path);

// Writes a new file, makes sure that the disk has it, and only then puts it in the old one's place. The old one can be
// kept under another name; a folder that is gone is made anew. Throws FileError, and then the old one is still there.
void ReplaceDiskFile(const std::string& path, std::string_view text, const std::string& keepOldAs = {});

}  // namespace engine
