// The server's door on this machine. One thread takes what comes from all connections, bit by bit, so that
// nobody waits for one that says little or nothing. Each has some seconds for its request and the answer.
#pragma once

#include <functional>
#include <list>
#include <string>

#include "server/core/GameServer.h"

class WebDoor {
 public:
  using Ask = std::function<GameServer::Answer(const std::string& address, const std::string& body)>;

  explicit WebDoor(int port);  // 0: one that is free. It throws when the port is taken
  WebDoor(const WebDoor&) = delete;
  ~WebDoor();

  std::string address() const;  // "http://127.0.0.1:8460/"

  [[noreturn]] void Serve(const Ask& ask);

 private:
  struct Visit;

  int door_;
};
