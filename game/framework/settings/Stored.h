#pragma once
#include "game/framework/settings/SettingMgr.h"

// A value of the player's under a key of its own, read and written like a field:
//
//   Stored<bool> sound{"Setting_sound", true};
//   sound = !sound;
//
// It is read anew each time, so it is right also after a snapshot of the cloud was applied. The store saves itself
// within a second. A text has no members this way: take its Get().
template <class T>
class Stored {
 public:
  // Runs after each writing, for those who must hear of it.
  using Written = void (*)(const T& value);

  Stored(std::string key, T otherwise = {}, bool isBackup = true)
      : m_key(std::move(key)), m_otherwise(std::move(otherwise)), m_isBackup(isBackup) {}
  Stored(std::string key, T otherwise, Written written, bool isBackup = true)
      : Stored(std::move(key), std::move(otherwise), isBackup) {
    m_written = written;
  }
  // With a default that can change, asked each time.
  Stored(std::string key, T (*findOtherwise)(), Written written = nullptr) : Stored(std::move(key), T(), written) {
    m_findOtherwise = findOtherwise;
  }
  Stored(const Stored&) = delete;

  T Get() const {
    const auto& store = *CloudBackup::Runtime::SettingMgr::Instance();
    const T otherwise = m_findOtherwise && !store.HasSetting(m_key) ? m_findOtherwise() : m_otherwise;
    if constexpr (std::is_same_v<T, bool>) {
      return store.GetInt(m_key, otherwise) == 1;
    } else if constexpr (std::is_same_v<T, std::string>) {
      return store.GetString(m_key, otherwise);
    } else if constexpr (std::is_floating_point_v<T>) {
      return store.GetFloat(m_key, otherwise);
    } else {
      const T value = static_cast<T>(store.GetInt(m_key, static_cast<int>(otherwise)));
      if constexpr (engine::NamedEnum<T>) {
        if (engine::NameOf(value).empty()) return otherwise;  // a snapshot may bring anything
      }
      return value;
    }
  }
  operator T() const { return Get(); }

  T operator=(T value) {
    auto& store = *CloudBackup::Runtime::SettingMgr::Instance();
    if constexpr (std::is_same_v<T, std::string>) {
      store.SetString(m_key, value, m_isBackup);
    } else if constexpr (std::is_floating_point_v<T>) {
      store.SetFloat(m_key, value, m_isBackup);
    } else {
      store.SetInt(m_key, static_cast<int>(value), m_isBackup);
    }
    if (m_written) m_written(value);
    return value;
  }
  T operator=(const Stored& other) { return *this = other.Get(); }
  T operator+=(T more) { return *this = Get() + more; }
  T operator-=(T less) { return *this = Get() - less; }
  T operator++() { return *this += 1; }

 private:
  const std::string m_key;
  const T m_otherwise;
  const bool m_isBackup;
  T (*m_findOtherwise)() = nullptr;
  Written m_written = nullptr;
};
