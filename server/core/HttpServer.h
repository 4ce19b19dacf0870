// Accepts connections to the server on this machine. A single thread handles all connections in small steps,
// so that a slow or silent one doesn't delay the others. Each connection has a few seconds for its request
// and the answer.
#pragma once

#include <functional>
#include <list>
#include <string>

#include "server/core/GameServer.h"

class HttpServer {
 public:
  using Ask = std::function<GameServer::Answer(const std::string& address, const std::string& body)>;

  explicit HttpServer(int port);  // 0: any free port; throws if the port is taken
  HttpServer(const HttpServer&) = delete;
  ~HttpServer();

  std::string address() const;  // "http://127.0.0.1:8460/"

  [[noreturn]] void Serve(const Ask& ask);

 private:
  struct Visit;

  int listener_;
};
