#include "game/ui/text/Loc.h"

#include "engine/text/Language.h"

std::string Loc::Get(std::string_view key) { return engine::Language::Get(key); }
