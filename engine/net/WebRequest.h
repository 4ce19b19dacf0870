// A request to the web, or for a file:// address, while the game goes on:
//
//   Answer<WebReply> reply;
//   WebRequest request({.address = address, .headers = {"Content-Type: text/plain"}, .body = text}, reply);
//   if ((co_await reply).worked()) ...
//
// Whoever drops it gives it up, and nobody is answered any more. Who looks at it each frame needs no
// callback: then the reply stays here.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Callback.h"

namespace engine {

struct WebReply {
  std::string error = "given up";  // none when it worked
  std::string body;                // also that of an error page

  bool worked() const { return error.empty(); }
};

class WebRequest {
 public:
  struct Order {
    std::string address;
    std::vector<std::string> headers;  // "Name: value"
    std::optional<std::string> body;   // to be posted; none: the address is only read
    float timeout = 0;                 // seconds of running frames for all of it; 0: while something arrives
    size_t largestReply = 64 << 20;    // bytes; a longer one is an error
    int redirects = 5;                 // how many it follows; one more is an error
  };

  explicit WebRequest(Order order, Callback<WebReply> answer = {});

  const std::string& address() const;
  float progress() const;         // of the reply, 0 to 1; 0 while nobody knows how long it is
  const WebReply* reply() const;  // none until it is there, or when a callback got it

  // For the application, once a frame: what has arrived since the last one.
  static void Receive();

  static bool HasNetwork();  // whether this machine is connected to anything

  // Tests stand in for the web, and answer in their own time. A reply that is given within Ask arrives in the
  // next frame, too.
  class FarEnd {
   public:
    virtual ~FarEnd() = default;

    virtual void Ask(const Order& order, Callback<WebReply> answer) = 0;  // it reads as none once given up
    virtual void OnFrame() {}
    virtual bool HasNetwork() { return true; }
  };
  static void Use(FarEnd* end);  // not owned; none goes back to the web

 private:
  struct Transfer;

  std::shared_ptr<Transfer> transfer_;
};

}  // namespace engine
