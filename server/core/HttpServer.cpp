#include "server/core/HttpServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/scene/Guard.h"

namespace {

using Answer = GameServer::Answer;

constexpr double longestVisit = 5;                               // seconds
constexpr size_t mostVisits = 500;                               // below the system's limit of open files
constexpr size_t largestHead = 16 << 10, largestBody = 4 << 20;  // bytes

// The text after a header's name; null if there is no such header.
const char* Header(const std::string& head, const char* name) {
  const std::string start = engine::Concat("\r\n", name, ":");
  const char* found = strcasestr(head.c_str(), start.c_str());
  return found ? found + start.size() : nullptr;
}

// The answer to a request; empty while the request is incomplete.
std::optional<Answer> AnswerTo(const std::string& received, const HttpServer::Ask& ask) {
  constexpr std::string_view endOfHead = "\r\n\r\n";
  const size_t headSize = received.find(endOfHead), bodyStart = headSize + endOfHead.size();
  if (std::min(headSize, received.size()) > largestHead) return Answer{431};
  if (headSize == received.npos) return {};

  const std::string head = received.substr(0, headSize);
  const char* length = Header(head, "Content-Length");
  if (Header(head, "Content-Encoding")) return Answer{415};
  if (Header(head, "Transfer-Encoding") || (!length && !head.starts_with("GET "))) return Answer{411};
  const size_t bodySize = length ? std::strtoull(length, nullptr, 10) : 0;
  if (bodySize > largestBody) return Answer{413};
  if (received.size() - bodyStart < bodySize) return {};

  const size_t start = head.find(' ') + 1, end = head.find_first_of(" \r", start);
  try {
    return ask(head.substr(start, end - start), received.substr(bodyStart, bodySize));
  } catch (...) {
    engine::LogCaught("a request");  // a request must not end the server
    return Answer{500};
  }
}

}  // namespace

struct HttpServer::Visit {
  const int socket;
  const double end = engine::Clock::RealTime() + longestVisit;
  std::string received, answer;  // raw bytes; answer has only what is still unsent

  explicit Visit(int socket) : socket(socket) {}
  Visit(const Visit&) = delete;
  ~Visit() { close(socket); }

  // Called when the socket can be read or written. Returns false if the connection is finished.
  bool GoOn(const Ask& ask) {
    if (!answer.empty()) {
      const ssize_t sent = send(socket, answer.data(), answer.size(), MSG_NOSIGNAL);
      answer.erase(0, static_cast<size_t>(std::max<ssize_t>(sent, 0)));
      return sent > 0 && !answer.empty();
    }
    char part[64 << 10];
    const ssize_t count = recv(socket, part, sizeof part, 0);
    if (count <= 0) return false;
    received.append(part, static_cast<size_t>(count));
    if (const auto said = AnswerTo(received, ask))
      answer = engine::Concat("HTTP/1.1 ", said->status, " \r\nContent-Length: ", said->body.size(),
                              "\r\nConnection: close\r\n\r\n", said->body);
    return true;
  }
};

HttpServer::HttpServer(int port) : listener_(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  const int yes = 1;  // otherwise a restart would fail for a minute
  setsockopt(listener_, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  const sockaddr_in place{.sin_family = AF_INET,
                          .sin_port = htons(static_cast<uint16_t>(port)),
                          .sin_addr = {htonl(INADDR_LOOPBACK)}};
  if (bind(listener_, reinterpret_cast<const sockaddr*>(&place), sizeof place) == 0 &&
      listen(listener_, 100) == 0)
    return;
  close(listener_);
  throw std::runtime_error(engine::Concat("port ", port, " is taken; choose another one with --port"));
}

HttpServer::~HttpServer() {
  close(listener_);
}

std::string HttpServer::address() const {
  sockaddr_in place{};
  socklen_t size = sizeof place;
  getsockname(listener_, reinterpret_cast<sockaddr*>(&place), &size);
  return engine::Concat("http://127.0.0.1:", ntohs(place.sin_port), "/");
}

void HttpServer::Serve(const Ask& ask) {
  std::list<Visit> visits;
  for (;;) {
    const int listener = visits.size() < mostVisits ? listener_ : -1;  // poll ignores -1
    std::vector<pollfd> events{{listener, POLLIN, 0}};
    for (const Visit& visit : visits)
      events.push_back({visit.socket, static_cast<short>(visit.answer.empty() ? POLLIN : POLLOUT), 0});
    poll(events.data(), events.size(), visits.empty() ? -1 : 100);

    auto event = events.begin();
    for (auto visit = visits.begin(); visit != visits.end();) {
      const bool isOpen = (++event)->revents == 0 || visit->GoOn(ask);
      visit = isOpen && engine::Clock::RealTime() < visit->end ? std::next(visit) : visits.erase(visit);
    }
    if (events.front().revents == 0) continue;
    const int socket = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (socket >= 0) visits.emplace_back(socket);
  }
}
