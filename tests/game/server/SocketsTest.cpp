// The game and its server through real sockets and in real time: the server program itself, and servers that
// break the rules.
#include <httplib.h>
#include <sys/wait.h>

#include <csignal>
#include <fstream>

#include "bench/support/ThreadTime.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/PlayerRequests.h"
#include "tests/game/server/ServerTest.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WebServer.h"

namespace {

// The program "server", started as a person starts it.
class ServerProgram {
 public:
  std::string settings;  // the file that the program named

  explicit ServerProgram(const std::string& folder) {
    int pipes[2];
    if (pipe(pipes) != 0) abort();
    program_ = fork();
    if (program_ == 0) {
      dup2(pipes[1], 1);
      setenv("DOMIVO_DATA", (folder + "/game").c_str(), 1);
      execl(Path().c_str(), "server", "--port", "0", nullptr);
      _exit(1);
    }
    close(pipes[1]);
    const std::string sign = "DOMIVO_SERVER=";
    std::string said;
    char letter;
    while (!said.ends_with(" ./play") && read(pipes[0], &letter, 1) == 1) said += letter;
    close(pipes[0]);
    const size_t start = said.find(sign) + sign.size();
    settings = said.substr(start, said.find(' ', start) - start);
  }
  ~ServerProgram() {
    kill(program_, SIGKILL);
    waitpid(program_, nullptr, 0);
  }

  static std::string Path() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "server";
  }

 private:
  pid_t program_;
};

class Sockets : public ServerTest {
 protected:
  void SetUp() override {
    ServerTest::SetUp();
    server.reset();
    Clock::Use(nullptr);
  }

  // Runs the request to its end, and measures the longest frame on the way.
  template <class Request>
  std::shared_ptr<Request> Run(std::shared_ptr<Request> request) {
    bool isOver = false;
    auto hear = [&](std::shared_ptr<ServerRequest>) { isOver = true; };
    if constexpr (std::is_base_of_v<QvServerRequestsBackend::CloudSyncRequest, Request>) {
      backend().GetCSData(request, hear);
    } else {
      backend().ExecuteRequest(request, hear);
    }
    for (const double end = Clock::RealTime() + 20; !isOver && Clock::RealTime() < end;) {
      const double start = ThreadTime();
      WebRequest::Receive();
      UiTest::Frame();
      longestFrame = std::max(longestFrame, ThreadTime() - start);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(isOver);
    return request;
  }

  double longestFrame = 0;  // milliseconds of work
#if __has_feature(address_sanitizer)
  static constexpr double tooLong = 160;
#else
  static constexpr double tooLong = 16;
#endif
};

TEST_F(Sockets, TheProgramServesTheGame) {
  using Backend = QvServerRequestsBackend;
  TemporaryFolder folder;
  for (int start = 0; start < 2; ++start) {
    const ServerProgram program(folder.path);
    setenv("DOMIVO_SERVER", program.settings.c_str(), 1);
    Statics::NextProgram();
    EXPECT_EQ(QvServerConstants::instance()->appName, "domivo")
        << "fields that the file lacks keep the game's values";
    if (start == 0) {
      auto update = std::make_shared<Backend::UpdateCloudSyncDataRequest>();
      ProtoModels::CloudSyncData snapshot;
      snapshot.files.Add()->data = std::string(50'000, 'A');
      update->AddData(snapshot);
      update->SetVersionInfo(0, "a");
      EXPECT_EQ(Run(update)->status, ServerRequest::RequestStatus::Success);
    }
    const auto stored = Run(std::make_shared<Backend::GetCloudSyncDataRequest>())->response();
    ASSERT_TRUE(stored && !stored->files.empty());
    EXPECT_EQ(stored->files[0]->data->size(), 50'000u);
  }
  unsetenv("DOMIVO_SERVER");
  EXPECT_LT(longestFrame, tooLong);
}

TEST_F(Sockets, TheProgramHasTimeForManyAndReadsNothingEndless) {
  TemporaryFolder folder;
  const ServerProgram program(folder.path);
  const std::string address = ParseJson(*Content::ReadPath(program.settings))["urlBase"];
  const std::string host = address.substr(0, address.size() - 1);
  std::deque<httplib::Client> players;  // each keeps its connection
  const double start = Clock::RealTime();
  for (int i = 0; i < 100; ++i) {
    players.emplace_back(host).set_keep_alive(true);
    EXPECT_TRUE(players.back().Get("/client/nonce"));
  }
  EXPECT_LT(Clock::RealTime() - start, 4);

  // There may be no answer at all, if the server closes the connection before it has read the whole body.
  std::signal(SIGPIPE, SIG_IGN);
  auto statusOf = [](const httplib::Result& result) { return result ? result->status : 0; };
  const std::string body = "body", plain = "text/plain";
  EXPECT_EQ(statusOf(players[0].Post("/cs/update", body, plain)), 403)
      << "the server reads it, but it isn't signed";
  const int unpacked = statusOf(players[0].Post("/cs/update", {{"Content-Encoding", "gzip"}}, body, plain));
  EXPECT_TRUE(unpacked == 415 || unpacked == 0) << unpacked;
  auto inChunks = [&](size_t, httplib::DataSink& sink) {
    sink.write(body.data(), body.size());
    sink.done();
    return true;
  };
  const int chunked = statusOf(players[0].Post("/cs/update", inChunks, plain));
  EXPECT_TRUE(chunked == 411 || chunked == 0) << chunked;
}

// Some clients send nothing, others a letter now and then. Requests of others are answered meanwhile, and
// clients that never finish are disconnected.
TEST_F(Sockets, NobodyWaitsForWhoTakesHisTime) {
  TemporaryFolder folder;
  const ServerProgram program(folder.path);
  const std::string address = ParseJson(*Content::ReadPath(program.settings))["urlBase"];
  const std::string host = address.substr(0, address.size() - 1), port = host.substr(host.rfind(':') + 1);
  const sockaddr_in place{.sin_family = AF_INET,
                          .sin_port = htons(static_cast<uint16_t>(std::stoi(port))),
                          .sin_addr = {htonl(INADDR_LOOPBACK)}};
  std::vector<int> slow(40);
  for (int& one : slow) {
    one = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    ASSERT_EQ(connect(one, reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
  }
  auto areSentAway = [&] {
    return std::ranges::all_of(slow, [](int one) {
      char letter;
      return recv(one, &letter, 1, MSG_DONTWAIT) == 0 || errno != EAGAIN;
    });
  };
  for (const double end = Clock::RealTime() + 20; !areSentAway() && Clock::RealTime() < end;) {
    for (size_t i = 0; i < slow.size(); i += 2) send(slow[i], "x", 1, MSG_NOSIGNAL);
    const double asked = Clock::RealTime();
    EXPECT_TRUE(httplib::Client(host).Get("/client/nonce"));
    EXPECT_LT(Clock::RealTime() - asked, 3);
    usleep(200'000);
  }
  EXPECT_TRUE(areSentAway());
  for (const int one : slow) close(one);
}

// All accounts depend on the keys in this file.
TEST_F(Sockets, TheProgramNamesADamagedFileAndLeavesItAlone) {
  TemporaryFolder folder;
  const std::string file = folder.path + "/game-server/game.json", damaged = "{\"publicKey\": \"a\"}";
  std::filesystem::create_directory(folder.path + "/game-server");
  std::ofstream(file) << damaged;
  FILE* program = popen(
      Concat("DOMIVO_DATA=", folder.path, "/game '", ServerProgram::Path(), "' --port 0 2>&1").c_str(), "r");
  char said[1000]{};
  fread(said, 1, sizeof said - 1, program);
  EXPECT_NE(pclose(program), 0);
  EXPECT_NE(std::string(said).find(file), std::string::npos) << said;
  EXPECT_NE(std::string(said).find("'privateKey' not found"), std::string::npos) << said;
  EXPECT_EQ(Content::ReadPath(file), damaged);
}

TEST_F(Sockets, ServersThatMisbehaveAreFailedRequests) {
  const std::string ok = "HTTP/1.1 200 OK\r\n";
  struct Case {
    const char* what;
    WebServer::Reply reply;
  };
  for (const Case& wrong : {Case{"endless", {ok + "\r\n", false, std::string(1 << 20, 'x')}},
                            Case{"half", {ok + "Content-Length: 9\r\n\r\n\x0a\x01"}},
                            Case{"half, and open", {ok + "Content-Length: 9\r\n\r\n\x0a\x01", true}},
                            Case{"nothing", {}}, Case{"nothing, and open", {"", true}},
                            Case{"a login page", {ok + "\r\n<html>Sign in to this network</html>"}},
                            Case{"a redirect", {"HTTP/1.1 302 Found\r\nLocation: /here\r\n\r\nMoved"}}}) {
    WebServer web([&](const std::string&) { return wrong.reply; });
    QvServerConstants::instance()->urlBase = web.address;
    auto request = std::make_shared<QvServerRequestsBackend::IdRequest>();
    request->timeoutSec = wrong.reply.staysOpen ? 0.3f : 15;
    EXPECT_EQ(Run(request)->status, ServerRequest::RequestStatus::Error) << wrong.what;
    EXPECT_EQ(web.requests, 1) << wrong.what;
    EXPECT_EQ(backend().cachedPlayerId(), "");
  }
  EXPECT_LT(longestFrame, tooLong);
}

TEST_F(Sockets, NobodyIsTrustedWithoutACertificate) {
  TemporaryFolder folder;
  const std::string key = folder.path + "/key", certificate = folder.path + "/certificate";
  ASSERT_EQ(
      std::system(Concat("openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -days 1 "
                         "-subj /CN=127.0.0.1 -addext subjectAltName=IP:127.0.0.1 -keyout ",
                         key, " -out ", certificate, " 2>/dev/null")
                      .c_str()),
      0);
  httplib::SSLServer web(certificate.c_str(), key.c_str());
  int asked = 0;
  web.Get(".*", [&](const httplib::Request&, httplib::Response& response) {
    ++asked;
    response.set_content("\x0a\x01x", "text/plain");
  });
  const int port = web.bind_to_any_port("127.0.0.1");
  std::thread thread([&] { web.listen_after_bind(); });
  QvServerConstants::instance()->urlBase = Concat("https://127.0.0.1:", port, "/");
  EXPECT_EQ(Run(std::make_shared<QvServerRequestsBackend::IdRequest>())->status,
            ServerRequest::RequestStatus::Error);
  EXPECT_TRUE(Log::Has("certificate"));
  web.stop();
  thread.join();
  EXPECT_EQ(asked, 0);
  EXPECT_LT(longestFrame, tooLong);
}

}  // namespace
