// Runs the small game server on this machine. "ninja -C build/play server && build/play/server" starts it,
// and it prints how to play with it.
#include <cstdio>

#include "engine/base/Json.h"
#include "engine/base/Options.h"
#include "engine/base/Random.h"
#include "engine/store/Files.h"
#include "server/core/GameServer.h"
#include "server/core/HttpServer.h"

using namespace engine;

namespace {

constexpr const char* settingsFile = "game.json";

// Writes the game's settings: the address, and the keys that both sides know. The keys are kept between runs,
// because the accounts' ids depend on them.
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
    throw std::runtime_error("its folder can't be written to");
  return keys;
}

bool IsOwnFile(std::string_view name) {
  return name == settingsFile || GameServer::IsAccountFile(name);
}

[[noreturn]] void Serve(int port) {
  std::string gameFolder = Files::PathOf("");
  gameFolder.pop_back();
  Files::UseFolder(gameFolder + "-server");
  Files::LetRecognise(IsOwnFile);
  if (Files::TakeFolder() != Files::Folder::Ours)
    throw std::runtime_error("it is already running, or its folder can't be used");

  HttpServer http(port);
  GameServer::Accounts accounts;
  GameServer server(TellGame(http.address()), accounts);

  const std::string file = Files::PathOf(settingsFile);
  std::printf(
      "The game server runs until you press Ctrl+C. To play with it, here and on a second device:\n\n"
      "  DOMIVO_SERVER=%s ./play\n  DOMIVO_DATA=%s-second DOMIVO_SERVER=%s ./play\n\n",
      file.c_str(), gameFolder.c_str(), file.c_str());
  std::fflush(stdout);
  http.Serve([&](const std::string& address, const std::string& body) {
    const GameServer::Answer said = server.Ask(address, body);
    // Logged without the parameters, which identify the player. The path is escaped, because a request may
    // contain control characters for the terminal.
    const std::string path =
        Json(address.substr(0, address.find('?'))).dump(-1, ' ', true, Json::error_handler_t::replace);
    std::fprintf(stderr, "%s: %d\n", path.c_str(), said.status);
    return said;
  });
}

}  // namespace

int main(int count, char** words) {
  int port = 8460;
  Options options("Runs a game server on this machine, for trying out the game.");
  options.Add("--port NUMBER", port, "the port to listen on; 0 picks a free one");
  if (auto result = options.Read(count, words)) return *result;
  try {
    Serve(port);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "The server can't start: %s\n", error.what());
    return 1;
  }
}
