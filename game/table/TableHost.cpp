#include "game/table/TableHost.h"

namespace CardGame::Spider {

static TableHost* s_current = nullptr;

TableHost::~TableHost() {
  if (s_current == this) s_current = nullptr;
}

TableHost& TableHost::S() {
  static TableHost nobody;
  return s_current ? *s_current : nobody;
}

void TableHost::Use(TableHost& host) {
  s_current = &host;
  RoundHost::Use(host);
}

}  // namespace CardGame::Spider
