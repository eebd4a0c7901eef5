#pragma once

// The one instance of a plain class that needs no more than its constructor. Nubra::TSingleton is for those that do.
template <class T>
class Singleton {
 public:
  Singleton(const Singleton&) = delete;
  Singleton& operator=(const Singleton&) = delete;

  static T* S() {
    static T* const instance = new T;  // never destroyed: others may still ask while the program ends
    return instance;
  }

 protected:
  Singleton() = default;
};
