#include "phone/PhoneStore.h"

namespace phone {

engine::KeyStore& PhoneStore() {
  static engine::KeyStore store("phone");
  return store;
}

}  // namespace phone
