#pragma once
#include <string>

#include "engine/core/Json.h"

// A table of the bundle "datas/game": a list, empty when it is missing or damaged.
engine::JsonValue LoadGameTable(std::string_view name);
