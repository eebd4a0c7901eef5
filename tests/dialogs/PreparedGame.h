#pragma once
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <string>

#include "engine/storage/DiskFile.h"
#include "engine/storage/Files.h"
#include "engine/storage/KeyStore.h"
#include "tests/engine/TempFolder.h"

// The real program for a player who was there before: with what he has stored, and a script that plays for him.
class PreparedGame {
 public:
  using Player = std::map<std::string, int>;

  // The goals of the day are reached, unless the test says how far they are: they would come between a win and its
  // result.
  explicit PreparedGame(const Player& player, const std::string& goals = "1-3-1,2-1-1,3-1-1") {
    const Open store(m_folder);
    for (const auto& [key, value] : player) store->SetInt(key, value);
    store->SetInt("Public_Task_PreDay", 1904256000);
    store->SetInt("Task_5_Day", 1904256000 / 86400);
    store->SetString("Task_5_Progress", goals);
    store->SetString("Task_2_LastVersion", "99.0.0");  // a new version would bring its bonus
    store->Save();
  }

  void Store(const std::string& key, int value) const {
    const Open store(m_folder);
    store->SetInt(key, value);
    store->Save();
  }
  void Store(const std::string& key, const std::string& text) const {
    const Open store(m_folder);
    store->SetString(key, text);
    store->Save();
  }

  // Fails when the script doesn't come to its end, or the game has something to complain about.
  void Play(const std::string& script, const std::string& language = "en", const std::string& options = "") const {
    const int status = Run("LANGUAGE=" + language, script, options);
    const std::string log = engine::ReadDiskFile(m_folder.Path("log")).value_or("");
    EXPECT_EQ(status, 0) << log;
    for (const char* complaint : {"Error", "Exception"}) EXPECT_EQ(log.find(complaint), log.npos) << log;
  }
  // The program is killed after so many seconds, unless it has come to the end of the script. Tells which it was.
  bool PlayAndKill(double seconds, const std::string& script, const std::string& options = "") const {
    const int status = Run("timeout --foreground -s KILL " + std::to_string(seconds), script, options);
    constexpr int kTimedOut = 124;  // or as killed itself
    if (WEXITSTATUS(status) == kTimedOut || WEXITSTATUS(status) == 128 + SIGKILL) return true;
    EXPECT_EQ(status, 0) << engine::ReadDiskFile(m_folder.Path("log")).value_or("");
    return false;
  }
  int Get(const std::string& key) const { return Open(m_folder)->GetInt(key, -1); }
  std::string GetText(const std::string& key) const { return Open(m_folder)->GetString(key); }
  void Write(const std::string& file, const std::string& text) const {
    engine::ReplaceDiskFile(m_folder.Path("data/" + file), text);
  }

 private:
  int Run(const std::string& start, const std::string& script, const std::string& options) const {
    std::filesystem::create_directories("pictures");
    engine::ReplaceDiskFile(m_folder.Path("script"), "wait 8\n" + script + "wait 3\nquit\n");
    return std::system(("TZ=UTC " + start +
                        " ./spider --fast --seed 3 --date '2030-05-06 20:15' --scene loading --size 540x960" +
                        " --switch TestWin --data " + m_folder.Path("data") + " --script " + m_folder.Path("script") +
                        " " + options + " > " + m_folder.Path("log") + " 2>&1")
                           .c_str());
  }

  class Open {
   public:
    explicit Open(const TempFolder& folder) { engine::Files::Open(folder.Path("data")), m_store.emplace("settings"); }
    ~Open() {
      m_store.reset();
      engine::Files::Close();
    }
    engine::KeyStore* operator->() const { return &*m_store; }

   private:
    mutable std::optional<engine::KeyStore> m_store;
  };

  TempFolder m_folder;
};
