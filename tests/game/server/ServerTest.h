// The game's side of its server, with a server that answers in the test's own time.
#pragma once

#include "engine/store/Files.h"
#include "game/server/QvServerRequestsBackend.h"
#include "game/server/Server.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/game/server/TestServer.h"

class ServerTest : public UiTest {
 protected:
  std::optional<TestServer> server;

  // The answer to all that is asked from now on.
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
  bool FramesUntil(Done done, float seconds = 60) {  // of the clock
    for (const double end = clock.seconds + seconds; clock.seconds < end && !done();) Frame(0.05f);
    return done();
  }

  static QvServerRequestsBackend& backend() { return *QvServerRequestsBackend::instance(); }
};
