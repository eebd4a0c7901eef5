#pragma once
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

// A folder that is there as long as this object; in memory where the system has such a place, so that no test waits for
// a disk.
class TempFolder {
 public:
  TempFolder() {
    m_path = access("/dev/shm", W_OK) == 0 ? "/dev/shm" : "/tmp";
    m_path += "/spider-test-XXXXXX";
    if (!mkdtemp(m_path.data())) throw std::runtime_error("can't make " + m_path);
  }
  TempFolder(const TempFolder&) = delete;
  TempFolder& operator=(const TempFolder&) = delete;
  ~TempFolder() {
    Remove(m_path);
    s_removed.paths.push_back(m_path);
  }
  std::string Path(const std::string& name = {}) const { return name.empty() ? m_path : m_path + "/" + name; }

 private:
  static void Remove(const std::string& path) {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
  // A store that ends with the program writes once more, and makes its folder anew.
  static inline struct Removed {
    std::vector<std::string> paths;
    ~Removed() { std::ranges::for_each(paths, &TempFolder::Remove); }
  } s_removed;

  std::string m_path;
};
