#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace pack {

// The part of its size that is left when it is packed.
float PackedPart(const std::string& bytes);

// Gathers the entries of a bundle's archive. The same entries give the same bytes.
class Archive {
 public:
  void Add(std::string name, std::string bytes) { m_entries.push_back({std::move(name), std::move(bytes)}); }
  // Whole or not at all: a running game keeps the old one.
  void Write(const std::filesystem::path& path) const;

 private:
  struct Entry {
    std::string name;
    std::string bytes;
  };
  std::vector<Entry> m_entries;
};

}  // namespace pack
