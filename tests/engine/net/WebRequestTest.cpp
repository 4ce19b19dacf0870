#include <netdb.h>

#include <atomic>
#include <chrono>
#include <fstream>

#include "bench/support/ThreadTime.h"
#include "engine/base/Text.h"
#include "engine/net/WebAddress.h"
#include "engine/steps/Answer.h"
#include "tests/engine/net/NetTest.h"
#include "tests/support/TemporaryFolder.h"

// Replaces the system's look-up of server addresses with a slow one that fails, and counts its calls.
static std::atomic<int> lookUps = 0;
extern "C" int getaddrinfo(const char*, const char*, const addrinfo*, addrinfo**) {
  ++lookUps;
  std::this_thread::sleep_for(std::chrono::seconds(1));
  return EAI_NONAME;
}

namespace engine {
namespace {

class Requests : public NetTest {
 protected:
  struct Asked {
    std::optional<WebReply> reply;
    std::optional<WebRequest> request;

    explicit Asked(WebRequest::Order order) {
      request.emplace(std::move(order),
                      Callback<WebReply>([this](WebReply said) { reply = std::move(said); }));
    }
  };

  WebReply Ask(WebRequest::Order order) {
    Asked asked(std::move(order));
    EXPECT_TRUE(FramesUntil([&] { return asked.reply.has_value(); }));
    EXPECT_EQ(asked.request->progress(), 1);
    return asked.reply.value_or(WebReply{});
  }
};

TEST_F(Requests, SendHeadersAndABodyAndBringTheReply) {
  std::string seen;
  WebServer server([&](const std::string& request) {
    seen = request;
    return WebServer::Reply{Concat("HTTP/1.1 200 OK\r\n\r\n", std::string("a\0b", 3))};
  });
  const std::string body("x\0y", 3);
  const WebReply posted = Ask({.address = server.address + "save?id=1",
                               .headers = {"Content-Type: text/plain", "Sign: 7"},
                               .body = body});
  EXPECT_EQ(posted.error, "");
  EXPECT_EQ(posted.body, std::string("a\0b", 3));
  EXPECT_TRUE(seen.starts_with("POST /save?id=1 ")) << seen;
  EXPECT_TRUE(seen.ends_with("\r\n\r\n" + body));
  for (const char* header : {"\r\nContent-Type: text/plain\r\n", "\r\nSign: 7\r\n"})
    EXPECT_NE(seen.find(header), seen.npos) << seen;

  EXPECT_TRUE(Ask({.address = server.address}).worked());
  EXPECT_TRUE(seen.starts_with("GET / ")) << seen;
}

TEST_F(Requests, TellWhatWentWrong) {
  TemporaryFolder folder;
  std::ofstream(folder.path + "/own") << "the player's own";
  std::string text;
  WebServer server([&](const std::string&) { return WebServer::Reply{text}; });
  struct Case {
    std::string reply, body;
  };
  for (const Case& wrong :
       {Case{"HTTP/1.1 404 Not Found\r\n\r\nnot here", "not here"},
        Case{"HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf", "half"},
        Case{"HTTP/1.1 200 OK\r\n\r\n0123456789 and more", ""},
        Case{Concat("HTTP/1.1 302 Found\r\nLocation: file://", folder.path, "/own\r\n\r\n"), ""},
        Case{"", ""}}) {
    text = wrong.reply;
    const WebReply reply = Ask({.address = server.address, .largestReply = 10});
    EXPECT_FALSE(reply.worked()) << wrong.reply;
    EXPECT_EQ(reply.body, wrong.body);
  }
  text = "HTTP/1.1 302 Found\r\nLocation: /\r\n\r\nMoved";
  const WebReply moved = Ask({.address = server.address, .redirects = 0});
  EXPECT_EQ(moved.error, "status 302") << "if redirects aren't followed, a redirect is an error";
  EXPECT_EQ(moved.body, "Moved");
  EXPECT_TRUE(Ask({.address = Concat("file://", folder.path, "/own")}).worked());
  for (const char* address : {"http://127.0.0.1:1/", "file:///no/such/file", "no address", ""})
    EXPECT_FALSE(Ask({.address = address}).worked()) << address;
}

TEST_F(Requests, EndlessOnesEndAndHoldNoFrame) {
  const std::string header = Concat("X-More: ", std::string(1000, 'x'), "\r\n");
  for (const WebServer::Reply& endless :
       {WebServer::Reply{.text = "HTTP/1.1 200 OK\r\n\r\n", .endless = std::string(1 << 20, 'x')},
        WebServer::Reply{.text = "HTTP/1.1 200 OK\r\n", .endless = header}}) {
    WebServer server([&](const std::string&) { return endless; });
    const WebRequest request({.address = server.address});
    double longest = 0;
    EXPECT_TRUE(FramesUntil([&] {
      const double start = ThreadTime();
      Frame();
      longest = std::max(longest, ThreadTime() - start);
      return request.reply() != nullptr;
    }));
    EXPECT_FALSE(request.reply()->worked());
    EXPECT_LT(longest, 160) << "milliseconds; the whole reply in one frame would take longer";
  }
}

TEST_F(Requests, NoProxyIsAskedForThisMachine) {
  WebServer server([](const std::string&) { return WebServer::Reply{"HTTP/1.1 200 OK\r\n\r\n"}; });
  setenv("http_proxy", "http://127.0.0.1:1", 1);
  EXPECT_TRUE(Ask({.address = server.address}).worked());
  EXPECT_FALSE(Ask({.address = "http://10.0.0.1/"}).worked()) << "the proxy doesn't exist";
  unsetenv("http_proxy");
}

TEST_F(Requests, ATestCanStandInForTheWeb) {
  struct : WebRequest::FarEnd {
    std::string asked;
    Callback<WebReply> answer;

    void Ask(const WebRequest::Order& order, Callback<WebReply> reply) override {
      asked = order.address;
      answer = reply;
    }
  } end;
  WebRequest::Use(&end);
  std::optional<WebRequest> request(std::in_place, WebRequest::Order{.address = "http://game.test/"});
  EXPECT_EQ(end.asked, "http://game.test/");
  end.answer({"", "yes"});
  EXPECT_FALSE(request->reply()) << "it arrives with the next frame";
  Frame();
  EXPECT_EQ(request->reply()->body, "yes");
  request.reset();
  EXPECT_FALSE(end.answer) << "the request was cancelled";
}

TEST(WebAddresses, OfThisMachine) {
  for (const char* own : {"http://127.0.0.1:80/a", "https://localhost/", "http://[::1]:8/", "http://127.1/",
                          "http://game.localhost/"})
    EXPECT_TRUE(IsOnThisMachine(own)) << own;
  for (const char* other : {"http://127.example/", "http://example.test/localhost", "http://10.0.0.1/",
                            "http://localhost.test/", "http://localhost@example.test/", "localhost", ""})
    EXPECT_FALSE(IsOnThisMachine(other)) << other;
}

TEST_F(Requests, OneThatIsDroppedAnswersNoMore) {
  WebServer server([](const std::string&) {
    return WebServer::Reply{"HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\nhalf", true};
  });
  Answer<WebReply> reply;
  std::optional<WebRequest> request(std::in_place, WebRequest::Order{.address = server.address}, reply);
  WebReply said{.error = ""};
  Steps waits = [](Answer<WebReply> reply, WebReply* said) -> Steps { *said = co_await reply; }(reply, &said);
  EXPECT_TRUE(FramesUntil([&] { return request->progress() == 0.5f; }));
  EXPECT_TRUE(waits.Advance(0));
  request.reset();
  EXPECT_FALSE(waits.Advance(0)) << "the waiting sequence continues";
  EXPECT_FALSE(said.worked());
  Frame();
}

TEST_F(Requests, EndWhenTheirTimeIsOver) {
  WebServer server([](const std::string&) { return WebServer::Reply{"", true}; });
  for (auto [timeout, frames] : {std::pair{15.0f, 150}, {0.0f, 300}}) {
    Asked asked({.address = server.address, .timeout = timeout});
    Frame(3600);  // in the background
    int count = 1;
    for (; !asked.reply && count < 1000; ++count) Frame(0.1f);
    EXPECT_NEAR(count, frames, 2);
    EXPECT_FALSE(asked.reply && asked.reply->worked());
  }
}

TEST_F(Requests, GoOnWhileSomethingArrives) {
  constexpr int parts = 4;
  std::counting_semaphore<> pace(0);
  WebServer server([&](const std::string&) {
    return WebServer::Reply{
        .text = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\n", .endless = "x", .pace = &pace};
  });
  Asked asked({.address = server.address});
  for (int part = 1; part <= parts; ++part) {
    for (int i = 0; i < 200; ++i) Frame(0.1f);
    pace.release();
    EXPECT_TRUE(FramesUntil([&] { return asked.request->progress() * parts >= static_cast<float>(part); }));
  }
  EXPECT_TRUE(FramesUntil([&] { return asked.reply.has_value(); }));
  EXPECT_TRUE(asked.reply && asked.reply->worked());
}

TEST_F(Requests, NobodyWaitsForAServersName) {
  const auto start = std::chrono::steady_clock::now();
  {
    Asked asked({.address = "http://somewhere.test/"});
    EXPECT_TRUE(FramesUntil([] { return lookUps > 0; }));
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(800));
  std::this_thread::sleep_for(std::chrono::milliseconds(1100));  // the look-up that still runs ends by itself
}

}  // namespace
}  // namespace engine
