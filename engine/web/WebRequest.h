#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"

namespace engine {

// A question to a web server, by http or https. Its answer comes in a later frame; from a pause of the game to its end
// it waits. It goes on when nobody holds the request any more. An address that begins with file:/// reads a file of
// this machine; no server can lead there.
//
//   auto request = WebRequest::Get("https://example.org/scores");
//   request->SetTimeLimit(10)->OnDone(Bind<&Scores::Arrived>(this));
//   request->Send();
class WebRequest : public Target {
 public:
  static Owned<WebRequest> Get(std::string address);
  // A file of this machine, "file:///…", in place of a server's. Never for an address that comes from outside.
  static Owned<WebRequest> GetFile(std::string address);
  static Owned<WebRequest> Post(std::string address, std::string body, std::string_view contentType);

  // Throws Error for a header that would begin another one.
  WebRequest* SetHeader(std::string_view name, std::string_view value);
  WebRequest* SetTimeLimit(float seconds);  // of the whole; none unless set
  WebRequest* OnDone(Callback<WebRequest&> callback);

  void Send();  // once
  // Ends it without an answer.
  void Abort();

  bool IsDone() const { return m_done; }  // with an answer or an error; not when aborted
  float GetProgress() const { return m_done ? 1 : m_progress; }
  // 200 when all went well; 0 without an answer, and then GetError says why.
  int GetStatus() const { return m_status; }
  const std::string& GetError() const { return m_error; }
  const std::string& GetBody() const { return m_body; }
  std::string GetHeader(std::string_view name) const;  // upper or lower case; empty when it is missing

  // Once a frame: carries on with all of them and gives the answers that have come.
  static void AnswerAll();

 private:
  template <class T, class... Args>
  friend Owned<T> MakeOwned(Args&&... args);
  class Line;

  explicit WebRequest(std::string address) : m_address(std::move(address)) {}
  void ReadHeader(std::string_view line);

  std::string m_address;
  bool m_file = false;
  bool m_post = false;
  std::string m_sentBody;
  std::vector<std::string> m_sentHeaders;
  float m_timeLimit = 0;
  Callback<WebRequest&> m_onDone;

  bool m_sent = false;
  bool m_done = false;
  float m_progress = 0;
  int m_status = 0;
  std::string m_error;
  std::string m_body;
  std::map<std::string, std::string, std::less<>> m_headers;
};

}  // namespace engine
