#pragma once
#include "engine/storage/KeyStore.h"

namespace phone {

// What the phone itself remembers, apart from the game: its ids, the days on which the game was opened.
engine::KeyStore& PhoneStore();

}  // namespace phone
