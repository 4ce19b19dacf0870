// A request to the web, or for a file:// address, that runs while the game continues:
//
//   Answer<WebReply> reply;
//   WebRequest request({.address = address, .headers = {"Content-Type: text/plain"}, .body = text}, reply);
//   if ((co_await reply).worked()) ...
//
// Destroying the request cancels it, and then the callback is not called. Code that checks the request in
// each frame needs no callback: then reply() returns the reply.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Callback.h"

namespace engine {

struct WebReply {
  std::string error = "given up";  // empty if the request worked
  std::string body;                // also that of an error page

  bool worked() const { return error.empty(); }
};

class WebRequest {
 public:
  struct Order {
    std::string address;
    std::vector<std::string> headers;  // "Name: value"
    std::optional<std::string> body;   // to be posted; absent: the address is only read
    float timeout = 0;                 // seconds in all, while frames run; 0: as long as data keeps arriving
    size_t largestReply = 64 << 20;    // bytes; a longer one is an error
    int redirects = 5;                 // how many it follows; one more is an error
  };

  explicit WebRequest(Order order, Callback<WebReply> answer = {});

  const std::string& address() const;
  float progress() const;         // of the reply, 0 to 1; 0 while its length is unknown
  const WebReply* reply() const;  // null until it has arrived, or if a callback received it

  // For the application, once per frame: handles everything that has arrived.
  static void Receive();

  static bool HasNetwork();  // whether this machine is connected to anything

  // Lets tests take the place of the web, and reply when they like. A reply that is given within Ask also
  // arrives in the next frame.
  class FarEnd {
   public:
    virtual ~FarEnd() = default;

    virtual void Ask(const Order& order, Callback<WebReply> answer) = 0;  // answer is null once cancelled
    virtual void OnFrame() {}
    virtual bool HasNetwork() { return true; }
  };
  static void Use(FarEnd* end);  // not owned; null: the web again

 private:
  struct Transfer;

  std::shared_ptr<Transfer> transfer_;
};

}  // namespace engine
