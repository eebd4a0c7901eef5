#pragma once
#include "engine/core/Callback.h"

namespace Nubra {

template <class... Args>
using Run = engine::Callback<Args...>;

}  // namespace Nubra
