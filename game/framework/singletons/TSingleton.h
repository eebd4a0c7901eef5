#pragma once
#include <utility>

namespace Nubra {

// The one instance of a plain class, made when it is first asked for:
//
//   class SFXMgr : public Nubra::TSingleton<SFXMgr> { … };
//   SFXMgr::S()->Play(…);
template <class T>
class TSingleton {
 public:
  TSingleton(const TSingleton&) = delete;
  TSingleton& operator=(const TSingleton&) = delete;

  static T* S() {
    if (!s_instance) {
      s_instance = new T;
      s_instance->OnSingletonInit();
    }
    return s_instance;
  }
  // A fresh one in its place.
  static T* ResetInstance() {
    T* old = std::exchange(s_instance, new T);
    s_instance->OnSingletonInit();
    delete old;
    return s_instance;
  }

  // Runs once, when S() can already be asked.
  virtual void OnSingletonInit() {}

 protected:
  TSingleton() = default;
  virtual ~TSingleton() = default;

 private:
  static inline T* s_instance = nullptr;  // never destroyed: others may still ask while the program ends
};

}  // namespace Nubra
