#pragma once
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string>

// A folder that is there as long as this object.
class TempFolder {
 public:
  TempFolder() {
    char name[] = "/tmp/spider-test-XXXXXX";
    m_path = mkdtemp(name);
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
