#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"

namespace BV {

struct PQMessage {
  int id = 0;
  int priority = 0;  // larger is earlier
  std::optional<std::string> tag = std::nullopt;
  bool handled = false;  // set by whoever took care of it
};

// Messages that wait for their turn, the most important first and equal ones in the order in which they came.
class PQueue {
 public:
  // Hears of each message that is taken out. May take the next one itself.
  engine::Event<PQueue&, PQMessage&> eventMessage;

  void EnQueue(PQMessage message);
  // Hands the first message to the handlers; tells whether one of them took care of it.
  bool DeQueue();

  int GetCount() const { return static_cast<int>(m_queue.size()); }
  bool Contains(int id) const;
  bool Contains(const std::string& tag) const;
  // The last one that waits.
  void Remove(int id);
  void Remove(const std::string& tag);
  void RemoveAll(int id);
  void RemoveAll(const std::string& tag);
  void Clear() { m_queue.clear(); }

 private:
  std::vector<PQMessage> m_queue;
};

}  // namespace BV
