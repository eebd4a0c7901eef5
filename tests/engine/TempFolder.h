#pragma once
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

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
    std::error_code ignored;
    std::filesystem::remove_all(m_path, ignored);
  }
  std::string Path(const std::string& name = {}) const { return name.empty() ? m_path : m_path + "/" + name; }

 private:
  std::string m_path;
};
