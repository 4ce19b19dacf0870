// The small game server on this machine. "ninja -C build/play server && build/play/server" starts it, and it
// says how to play with it.
#include <httplib.h>

#include <cstdio>
#include <mutex>

#include "engine/base/Json.h"
#include "engine/base/Options.h"
#include "engine/base/Random.h"
#include "engine/store/Files.h"
#include "server/core/GameServer.h"

using namespace engine;

namespace {

constexpr size_t largestBody = 4 << 20;  // bytes
constexpr const char* settingsFile = "game.json";

// What the game is told: the address, and the keys that both know. Those stay, since the accounts' ids are
// made with them.
GameServer::Keys TellGame(const std::string& address) {
  Json settings{{"publicKey", NewUuid()}, {"privateKey", NewUuid()}};
  GameServer::Keys keys;
  try {
    if (const auto stored = Files::Read(settingsFile)) settings = ParseJson(*stored);
    keys = {settings.at("publicKey"), settings.at("privateKey")};
  } catch (const std::exception& mistake) {
    throw std::runtime_error(Concat(Files::PathOf(settingsFile), ": ", mistake.what()));
  }
  settings["urlBase"] = address;
  if (!Files::Write(settingsFile, WriteJson(settings)))
    throw std::runtime_error("its folder can't be written");
  return keys;
}

// The library's limit holds only for a body whose length is said first, and that comes as it is.
httplib::Server::HandlerResponse RefuseBodiesWithoutLimit(const httplib::Request& request,
                                                          httplib::Response& response) {
  const bool isEncoded = request.has_header("Content-Encoding"),
             hasLength = request.method == "GET" || request.has_header("Content-Length");
  if (!isEncoded && hasLength && !request.has_header("Transfer-Encoding"))
    return httplib::Server::HandlerResponse::Unhandled;
  response.status = isEncoded ? 415 : 411;
  return httplib::Server::HandlerResponse::Handled;
}

int Serve(int port) {
  std::string gameFolder = Files::PathOf("");
  gameFolder.pop_back();
  Files::UseFolder(gameFolder + "-server");
  if (Files::TakeFolder() != Files::Folder::Ours)
    throw std::runtime_error("it runs already, or has no folder");

  httplib::Server web;
  const char* host = "127.0.0.1";
  if (port == 0)
    port = web.bind_to_any_port(host);
  else if (!web.bind_to_port(host, port))
    throw std::runtime_error(Concat("port ", port, " is taken; --port names another one"));

  GameServer::Accounts accounts;
  GameServer server(TellGame(Concat("http://", host, ":", port, "/")), accounts);
  std::mutex door;
  auto answer = [&](const httplib::Request& request, httplib::Response& response) {
    std::lock_guard lock(door);
    const GameServer::Answer said = server.Ask(request.target, request.body);
    response.status = said.status;
    response.set_content(said.body, "application/octet-stream");
    // Without the parameters, which name the player. Whoever asks can put signs into it that move a terminal.
    const std::string path = Json(request.path).dump(-1, ' ', true, Json::error_handler_t::replace);
    std::fprintf(stderr, "%s: %d\n", path.c_str(), said.status);
  };
  web.Get(".*", answer);
  web.Post(".*", answer);
  web.set_payload_max_length(largestBody);
  web.set_pre_routing_handler(RefuseBodiesWithoutLimit);
  web.set_keep_alive_max_count(1);  // a connection has one of few threads until it closes

  const std::string file = Files::PathOf(settingsFile);
  std::printf(
      "The game's server is there until you press Ctrl+C. To play with it, and on a second device:\n\n"
      "  DOMIVO_SERVER=%s ./play\n  DOMIVO_DATA=%s-second DOMIVO_SERVER=%s ./play\n\n",
      file.c_str(), gameFolder.c_str(), file.c_str());
  std::fflush(stdout);
  return web.listen_after_bind() ? 0 : 1;
}

}  // namespace

int main(int count, char** words) {
  int port = 8460;
  Options options("A game server on this machine, to try the game with.");
  options.Add("--port NUMBER", port, "where it listens; 0: anywhere");
  if (auto result = options.Read(count, words)) return *result;
  try {
    return Serve(port);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "The server can't start: %s\n", error.what());
    return 1;
  }
}
