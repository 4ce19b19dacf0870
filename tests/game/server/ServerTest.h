// The game's side of the connection to its server, with a server that follows the test's clock.
#pragma once

#include "engine/store/Files.h"
#include "game/server/QvServerRequestsBackend.h"
#include "game/server/Server.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/game/server/TestServer.h"

class ServerTest : public UiTest {
 protected:
  std::optional<TestServer> server;

  // Sends the same reply to every request.
  struct Web : WebRequest::FarEnd {
    WebReply reply{.error = ""};
    int asked = 0;

    void Ask(const WebRequest::Order&, Callback<WebReply> answer) override {
      ++asked;
      answer(reply);
    }
  };

  void SetUp() override {
    UiTest::SetUp();
    Files::KeepInMemory();
    RegisterServer();
    server.emplace();
  }
  void TearDown() override {
    server.reset();
    UiTest::TearDown();
  }

  void Frame(float seconds = 0.01f) {
    WebRequest::Receive();
    UiTest::Frame(seconds);
  }
  template <class Done>
  bool FramesUntil(Done done, float seconds = 60) {  // seconds of the test's clock
    for (const double end = clock.seconds + seconds; clock.seconds < end && !done();) Frame(0.05f);
    return done();
  }

  // The part of the address that differs between requests. Checks what all addresses begin and end with.
  static std::string Own(ServerRequest& request) {
    const std::string address = request.GetUrl();
    const std::string start = "?timestamp=2024-01-01%2000%3A00%3A00&run_platform=android";
    const size_t at = address.find(start), end = address.rfind("&sig=");
    EXPECT_TRUE(address.starts_with("http://game.test/") && at != address.npos) << address;
    return address.substr(17, at - 17) + address.substr(at + start.size(), end - at - start.size());
  }

  static QvServerRequestsBackend& backend() { return *QvServerRequestsBackend::instance(); }
};
