#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "engine/app/Desktop.h"
#include "engine/scene/World.h"
#include "engine/web/OpenLink.h"
#include "engine/web/WebRequest.h"
#include "tests/engine/StepUntil.h"
#include "tests/engine/TempFolder.h"

namespace engine {
namespace {

// Answers on this machine: what was asked comes back, besides a few special paths.
class Server {
 public:
  Server() : m_socket(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(address);
    bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
    listen(m_socket, 8);
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
    m_port = ntohs(address.sin_port);
    m_thread = std::thread([this] {
      for (int client; (client = accept(m_socket, nullptr, nullptr)) >= 0;) Answer(client);
    });
  }
  ~Server() {
    shutdown(m_socket, SHUT_RDWR);
    m_thread.join();
    for (const int client : m_silent) close(client);
    close(m_socket);
  }
  std::string Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(m_port) + path; }

 private:
  void Answer(int client) {
    std::string question;
    char buffer[4096];
    // A question with a body ends with "end" here.
    while (!question.ends_with("\r\n\r\n") && !question.ends_with("end")) {
      const auto size = read(client, buffer, sizeof(buffer));
      if (size <= 0) break;
      question.append(buffer, static_cast<std::size_t>(size));
    }
    if (question.starts_with("GET /silent")) {
      m_silent.push_back(client);
      return;
    }
    if (question.starts_with("GET /endless")) question.resize(40 << 20);
    std::string head = "200 OK\r\nX-Kind: Echo \r\n";
    if (question.starts_with("GET /moved")) head = "302 Found\r\nX-Old: 1\r\nLocation: /new\r\n";
    if (question.starts_with("GET /file")) head = "302 Found\r\nLocation: file:///etc/passwd\r\n";
    if (question.starts_with("GET /missing")) head = "404 Not Found\r\n";
    const std::string answer = "HTTP/1.1 " + head + "Content-Length: " + std::to_string(question.size()) +
                               "\r\nConnection: close\r\n\r\n" + question;
    [[maybe_unused]] const auto written = send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
    close(client);
  }

  int m_socket;
  int m_port = 0;
  std::vector<int> m_silent;
  std::thread m_thread;
};

class Web : public testing::Test, public Target {
 public:
  void Count(WebRequest&) { ++answers; }
  // Steps the frames until the request has its answer.
  void Wait(const Owned<WebRequest>& request) {
    request->OnDone(Bind<&Web::Count>(this));
    request->Send();
    EXPECT_EQ(answers, 0);  // never inside the call
    StepUntil([&request] { return request->IsDone(); });
    EXPECT_EQ(answers, 1);
    answers = 0;
  }

  Server server;
  int answers = 0;
};

TEST_F(Web, BringsAnswersWithStatusAndHeaders) {
  auto request = WebRequest::Get(server.Address("/hello"));
  request->SetHeader("X-Player", "Ann");
  Wait(request);
  EXPECT_EQ(request->GetStatus(), 200);
  EXPECT_EQ(request->GetHeader("x-KIND"), "Echo");
  EXPECT_TRUE(request->GetBody().starts_with("GET /hello HTTP"));
  EXPECT_NE(request->GetBody().find("X-Player: Ann\r\n"), std::string::npos);
  EXPECT_EQ(request->GetProgress(), 1);

  request = WebRequest::Post(server.Address("/post"), "{\"a\":1}end", "application/json");
  Wait(request);
  EXPECT_TRUE(request->GetBody().ends_with("\r\n\r\n{\"a\":1}end"));
  EXPECT_NE(request->GetBody().find("Content-Type: application/json"), std::string::npos);

  request = WebRequest::Get(server.Address("/missing"));
  Wait(request);
  EXPECT_EQ(request->GetStatus(), 404);

  request = WebRequest::Get(server.Address("/moved"));
  Wait(request);
  EXPECT_TRUE(request->GetBody().starts_with("GET /new"));
  EXPECT_EQ(request->GetHeader("X-Old"), "");
}

TEST_F(Web, TellsWhyThereIsNoAnswer) {
  for (const std::string& address :
       {std::string("file:///etc/passwd"), std::string("ftp://127.0.0.1/"), std::string(),
        std::string("http://127.0.0.1:1/"), server.Address("/file"), server.Address("/endless")}) {
    const auto request = WebRequest::Get(address);
    Wait(request);
    EXPECT_EQ(request->GetStatus(), 0) << address;
    EXPECT_NE(request->GetError(), "") << address;
    EXPECT_EQ(request->GetBody(), "") << address;
  }
  const auto slow = WebRequest::Get(server.Address("/silent"));
  slow->SetTimeLimit(0.05f);
  Wait(slow);
  EXPECT_NE(slow->GetError(), "");
  EXPECT_THROW(slow->SetHeader("X", "1\r\nY: 2"), Error);
}

TEST_F(Web, IsQuietAfterAnAbortAndDuringAPause) {
  const auto aborted = WebRequest::Get(server.Address("/silent"));
  aborted->OnDone(Bind<&Web::Count>(this));
  aborted->Send();
  World::Step(0.001);
  aborted->Abort();
  aborted->Abort();

  const auto request = WebRequest::Get(server.Address("/hello"));
  request->OnDone(Bind<&Web::Count>(this));
  request->Send();
  World::Pause(true);
  for (int i = 0; i < 40; ++i) {
    World::Step(0.001);
    usleep(5000);
  }
  EXPECT_EQ(answers, 0);
  World::Pause(false);
  EXPECT_TRUE(StepUntil([this] { return answers == 1; }));
  EXPECT_FALSE(aborted->IsDone());
}

TEST(Links, HoldAnyTextEscaped) { EXPECT_EQ(EscapeForLink("a+b c&d\n\u00e9"), "a%2Bb%20c%26d%0A%C3%A9"); }

TEST(Links, AreOpenedByTheDesktopAndNothingElseIs) {
  // A desktop that only notes what it was given.
  const TempFolder folder;
  const std::string notes = folder.Path("notes");
  std::ofstream(folder.Path("xdg-open")) << "#!/bin/sh\nprintf '%s|' \"$#\" \"$1\" >>" << notes << "\n";
  std::filesystem::permissions(folder.Path("xdg-open"), std::filesystem::perms::owner_all);
  const std::string path = std::getenv("PATH");
  setenv("PATH", (folder.Path() + ":" + path).c_str(), 1);
  for (const char* bad :
       {"", "https://", "file:///etc/passwd", "javascript:alert(1)", "-h", "/bin/sh", "https://a b", "http://a\nb"}) {
    EXPECT_FALSE(OpenLink(bad)) << bad;
  }
  EXPECT_TRUE(OpenLink("HTTPS://example.org/?a=1&b=$(id);`id`'\""));
  std::string read;
  for (int i = 0; i < 400 && !read.ends_with("|"); ++i) {
    usleep(10000);
    std::getline(std::ifstream(notes), read);
  }
  EXPECT_EQ(read, "1|HTTPS://example.org/?a=1&b=$(id);`id`'\"|");
  setenv("PATH", folder.Path().c_str(), 1);
  std::filesystem::remove(folder.Path("xdg-open"));
  EXPECT_FALSE(OpenLink("https://example.org"));
  EXPECT_FALSE(Desktop::Notify("Spider", "It's your turn")) << "this desktop shows none";
  setenv("PATH", path.c_str(), 1);
}

}  // namespace
}  // namespace engine
