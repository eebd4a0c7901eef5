#include "game/framework/containers/PQueue.h"

namespace BV {

static auto HasId(int id) {
  return [id](const PQMessage& message) { return message.id == id; };
}
static auto HasTag(const std::string& tag) {
  return [&tag](const PQMessage& message) { return message.tag == tag; };
}
static void RemoveLast(std::vector<PQMessage>& queue, const auto& fits) {
  const auto at = std::find_if(queue.rbegin(), queue.rend(), fits);
  if (at != queue.rend()) queue.erase(std::next(at).base());
}

void PQueue::EnQueue(PQMessage message) {
  const auto at = std::find_if(m_queue.begin(), m_queue.end(),
                               [&](const PQMessage& waiting) { return waiting.priority < message.priority; });
  m_queue.insert(at, std::move(message));
}

bool PQueue::DeQueue() {
  if (m_queue.empty()) return false;
  PQMessage message = std::move(m_queue.front());
  m_queue.erase(m_queue.begin());
  eventMessage.Raise(*this, message);
  return message.handled;
}

bool PQueue::Contains(int id) const { return std::any_of(m_queue.begin(), m_queue.end(), HasId(id)); }
bool PQueue::Contains(const std::string& tag) const { return std::any_of(m_queue.begin(), m_queue.end(), HasTag(tag)); }
void PQueue::Remove(int id) { RemoveLast(m_queue, HasId(id)); }
void PQueue::Remove(const std::string& tag) { RemoveLast(m_queue, HasTag(tag)); }
void PQueue::RemoveAll(int id) { std::erase_if(m_queue, HasId(id)); }
void PQueue::RemoveAll(const std::string& tag) { std::erase_if(m_queue, HasTag(tag)); }

}  // namespace BV
