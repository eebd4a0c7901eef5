#pragma once
#include "engine/core/Json.h"
#include "engine/core/Ref.h"

namespace CardGame::Spider {

class Round;
class SpiderTableCanvas;

// For scripts: how the cards lie, and what the table is doing.
void TellTable(const SpiderTableCanvas& table, const engine::Ref<Round>& round, bool isBlocked, engine::Json& into);

}  // namespace CardGame::Spider
