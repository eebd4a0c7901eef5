#pragma once
#include <future>
#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/Event.h"

namespace engine {

// Whole numbers, real ones and texts by key: the player's progress and settings. Held in memory, so a written value is
// readable at once, and written to the data folder when something has changed. A kill at any moment leaves the last
// saved state or the one before it. Without an open data folder a store lives in memory alone.
class KeyStore {
 public:
  // The one in which the game keeps everything.
  static KeyStore& Game();

  // Reads the file `name` of the data folder, or starts empty. Never fails: a damaged file is set aside and named in
  // the log, and the one before it is read.
  explicit KeyStore(std::string name);
  ~KeyStore();
  KeyStore(const KeyStore&) = delete;
  KeyStore& operator=(const KeyStore&) = delete;

  // A missing key, and one that holds another kind of value, gives what stands in the call.
  int GetInt(std::string_view key, int otherwise = 0) const;
  float GetFloat(std::string_view key, float otherwise = 0) const;
  std::string GetString(std::string_view key, std::string otherwise = {}) const;
  bool Has(std::string_view key) const;

  void SetInt(std::string_view key, int value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }
  void SetString(std::string_view key, std::string value) { Set(key, std::move(value)); }
  void Delete(std::string_view key);
  void DeleteAll();

  // Writes what has changed, now. False when the disk did not take it: the log says why, and it is tried again later.
  bool Save();

  // Once a frame: stores that have changed write themselves a moment later, without holding up the frame.
  static void SaveWhenDue();
  // After a pause, a loss of focus, and at the end.
  static void SaveAll();

  // False from a save that failed, of any store, to the next one that went well. The player should know: what is played
  // meanwhile is lost when the program ends.
  static bool CanSave();
  // Heard once each time when that changes, with the new answer.
  static Event<bool>& CanSaveChanged();

 private:
  using Value = std::variant<int, float, std::string>;
  using Entries = std::map<std::string, Value, std::less<>>;

  template <class T>
  const T* Find(std::string_view key) const;
  void Set(std::string_view key, Value value);
  void MarkChanged();
  bool ReadFile(const std::string& path);
  void Parse(std::string_view lines);
  std::string ToText() const;
  void StartWriting();
  void FinishWriting();

  std::string m_path;  // empty: in memory alone
  Entries m_entries;
  bool m_changed = false;
  double m_changedAt = 0;  // real time of the first change that isn't written
  std::future<void> m_writing;
  bool m_failing = false;  // the last write did; so that a full disk is logged once
};

}  // namespace engine
