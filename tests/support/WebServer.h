// A web server on this machine that answers as the test tells it, one request at a time.
#pragma once

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <semaphore>
#include <string>
#include <thread>
#include <vector>

class WebServer {
 public:
  struct Reply {
    std::string text;        // as it goes over the wire: "HTTP/1.1 200 OK\r\n\r\n..."
    bool staysOpen = false;  // keeps the connection open, as if more data were to come
    std::string endless;     // sent after the text, again and again
    // If set, each repetition of `endless` first acquires this semaphore.
    std::counting_semaphore<>* pace = nullptr;
  };
  using Answer = std::function<Reply(const std::string& request)>;

  explicit WebServer(Answer answer) : answer_(std::move(answer)) {
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof place;
    auto* any = reinterpret_cast<sockaddr*>(&place);
    if (bind(listener_, any, size) != 0 || listen(listener_, 8) != 0 ||
        getsockname(listener_, any, &size) != 0)
      abort();
    address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
    thread_ = std::thread([this] { Work(); });
  }
  ~WebServer() {
    ends_ = true;
    thread_.join();
    for (int socket : open_) close(socket);
    close(listener_);
  }

  std::string address;
  std::atomic<int> requests = 0;

 private:
  Answer answer_;
  int listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  std::vector<int> open_;
  std::atomic<bool> ends_ = false;
  std::thread thread_;

  bool Waits(int socket) const {  // until there is something to read (true) or the test is over (false)
    pollfd what{socket, POLLIN, 0};
    while (!ends_) {
      if (poll(&what, 1, 5) > 0) return true;
    }
    return false;
  }

  static bool IsWhole(const std::string& request) {
    const size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
    if (end == request.npos) return false;
    return length == request.npos || request.size() - end - 4 >= std::stoul(request.substr(length + 16));
  }

  void Work() {
    while (Waits(listener_)) {
      const int socket = accept(listener_, nullptr, nullptr);
      std::string request;
      char part[4096];
      while (!IsWhole(request) && Waits(socket)) {
        const ssize_t count = read(socket, part, sizeof part);
        if (count <= 0) break;
        request.append(part, static_cast<size_t>(count));
      }
      ++requests;
      const Reply reply = answer_(request);
      bool goesOn = send(socket, reply.text.data(), reply.text.size(), MSG_NOSIGNAL) > 0;
      while (goesOn && !reply.endless.empty() && !ends_) {
        if (reply.pace && !reply.pace->try_acquire_for(std::chrono::milliseconds(5))) continue;
        goesOn = send(socket, reply.endless.data(), reply.endless.size(), MSG_NOSIGNAL) > 0;
      }
      reply.staysOpen ? open_.push_back(socket) : void(close(socket));
    }
  }
};
