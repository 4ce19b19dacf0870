#include "engine/net/WebRequest.h"

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/base/Text.h"
#include "engine/net/WebAddress.h"

namespace engine {
namespace {

constexpr float longestSilence = 30;          // seconds without a byte
constexpr size_t mostInAFrame = 256 << 10;    // bytes: a fast network brings more than a frame has time for
constexpr size_t largestHeaders = 256 << 10;  // bytes; the library itself has no limit

struct Free {
  void operator()(CURL* request) const { curl_easy_cleanup(request); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

}  // namespace

struct WebRequest::Transfer : std::enable_shared_from_this<Transfer> {
  struct All {
    std::shared_ptr<CURLM> multi;  // shared with the transfers, which may exist longer
    std::vector<std::weak_ptr<Transfer>> transfers;
    FarEnd* farEnd = nullptr;

    void NextProgram() { *this = {.farEnd = farEnd}; }
  };
  static Static<All> all;

  const Order order;
  const Callback<WebReply> answer;
  WebReply reply{.error = ""};
  bool done = false;

  Transfer(Order order, Callback<WebReply> answer) : order(std::move(order)), answer(std::move(answer)) {}
  ~Transfer() { Stop(); }

  void Start();
  void StartWith(FarEnd& end);
  void CountTime(float time);
  void GoOn();
  void TakeGiven();
  void End(std::string error);

  curl_off_t Ask(CURLINFO what) const {
    curl_off_t number = 0;
    if (request_) curl_easy_getinfo(request_.get(), what, &number);
    return number;
  }

 private:
  std::shared_ptr<CURLM> multi_;
  std::unique_ptr<CURL, Free> request_;  // null if a test replies
  std::unique_ptr<curl_slist, Free> headers_;
  std::optional<WebReply> given_;            // the test's reply
  size_t headerBytes_ = 0, frameBytes_ = 0;  // the latter: in this frame
  float running_ = 0, silent_ = 0;           // seconds
  curl_off_t moved_ = 0;                     // bytes, at the last check

  static size_t Write(const char* bytes, size_t, size_t count, Transfer* to) {
    std::string& body = to->reply.body;
    const size_t largest = to->order.largestReply;
    if (count > largest - body.size()) {
      body = {};
      return 0;
    }
    if (to->frameBytes_ >= mostInAFrame && !to->order.address.starts_with("file:"))
      return CURL_WRITEFUNC_PAUSE;
    if (body.empty()) {  // reserving memory costs nothing; moving the data would
      const auto length =
          static_cast<size_t>(std::max<curl_off_t>(to->Ask(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T), 0));
      body.reserve(length > 0 && length < largest ? length : largest);
    }
    to->frameBytes_ += count;
    body.append(bytes, count);
    return count;
  }
  static size_t CountHeader(const char*, size_t, size_t count, Transfer* to) {
    return (to->headerBytes_ += count) <= largestHeaders ? count : 0;
  }

  void Stop() {
    if (request_) curl_multi_remove_handle(multi_.get(), request_.get());
  }
};

Static<WebRequest::Transfer::All> WebRequest::Transfer::all;

void WebRequest::Transfer::Start() {
  if (!all->multi) {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    all->multi = {curl_multi_init(), curl_multi_cleanup};
  }
  all->transfers.push_back(weak_from_this());
  multi_ = all->multi;
  request_.reset(curl_easy_init());

  auto set = [&](CURLoption option, auto value) { curl_easy_setopt(request_.get(), option, value); };
  set(CURLOPT_URL, order.address.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https,file");
  set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");  // a server must not redirect to a file of the player's
  set(CURLOPT_FOLLOWLOCATION, order.redirects > 0 ? 1L : 0L);
  set(CURLOPT_MAXREDIRS, static_cast<long>(order.redirects));
  if (IsOnThisMachine(order.address)) set(CURLOPT_PROXY, "");  // a proxy elsewhere couldn't reach it
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // otherwise cancelling would wait until a server's name is found
  // Only the certificate that is needed is read. Reading all known ones would take two frames.
  set(CURLOPT_CAINFO, static_cast<const char*>(nullptr));
  set(CURLOPT_PRIVATE, this);
  set(CURLOPT_WRITEFUNCTION, Write);
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_HEADERFUNCTION, CountHeader);
  set(CURLOPT_HEADERDATA, this);
  for (const std::string& header : order.headers) {
    curl_slist* longer = curl_slist_append(headers_.get(), header.c_str());
    headers_.release();
    headers_.reset(longer);
  }
  set(CURLOPT_HTTPHEADER, headers_.get());
  if (order.body) {
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(order.body->size()));
    set(CURLOPT_POSTFIELDS, order.body->data());
  }
  curl_multi_add_handle(multi_.get(), request_.get());
}

void WebRequest::Transfer::StartWith(FarEnd& end) {
  all->transfers.push_back(weak_from_this());
  end.Ask(order, {weak_from_this(), [this](WebReply said) {
                    if (!done && !given_) given_ = std::move(said);
                  }});
}

void WebRequest::Transfer::GoOn() {
  if (done || std::exchange(frameBytes_, 0) < mostInAFrame) return;
  const CURLcode result = curl_easy_pause(request_.get(), CURLPAUSE_CONT);  // writes what was held back
  if (result != CURLE_OK) End(curl_easy_strerror(result));
}

void WebRequest::Transfer::TakeGiven() {
  if (!given_) return;
  reply.body = std::move(given_->body);
  End(std::move(given_->error));
}

// Only frames count, so that time in the background causes no timeout.
void WebRequest::Transfer::CountTime(float time) {
  const curl_off_t moved = Ask(CURLINFO_SIZE_DOWNLOAD_T) + Ask(CURLINFO_SIZE_UPLOAD_T);
  silent_ = moved == std::exchange(moved_, moved) ? silent_ + time : 0;
  running_ += time;
  if (silent_ >= longestSilence || (order.timeout > 0 && running_ >= order.timeout)) End("no answer in time");
}

void WebRequest::Transfer::End(std::string error) {
  if (std::exchange(done, true)) return;
  const auto held = shared_from_this();  // the callback may destroy the request
  Stop();
  reply.error = std::move(error);
  if (answer) answer(std::move(reply));
}

WebRequest::WebRequest(Order order, Callback<WebReply> answer)
    : transfer_(std::make_shared<Transfer>(std::move(order), std::move(answer))) {
  if (FarEnd* end = Transfer::all->farEnd) {
    transfer_->StartWith(*end);
  } else {
    transfer_->Start();
  }
}

void WebRequest::Use(FarEnd* end) {
  Transfer::all->farEnd = end;
}

const WebReply* WebRequest::reply() const {
  return transfer_->done && !transfer_->answer ? &transfer_->reply : nullptr;
}

const std::string& WebRequest::address() const {
  return transfer_->order.address;
}

float WebRequest::progress() const {
  if (transfer_->done) return 1;
  const auto length = static_cast<float>(transfer_->Ask(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T));
  return length > 0 ? static_cast<float>(transfer_->Ask(CURLINFO_SIZE_DOWNLOAD_T)) / length : 0;
}

void WebRequest::Receive() {
  auto& [multi, transfers, farEnd] = *Transfer::all;
  if (farEnd) farEnd->OnFrame();
  std::erase_if(transfers, [](auto& known) {
    auto transfer = known.lock();
    return !transfer || transfer->done;
  });
  if (transfers.empty()) return;
  for (auto& known : std::vector(transfers)) {
    auto transfer = known.lock();
    if (transfer) transfer->TakeGiven();
    if (transfer) transfer->CountTime(Clock::UnscaledFrameTime());
    if (transfer) transfer->GoOn();
  }
  if (!multi) return;

  int count;
  curl_multi_perform(multi.get(), &count);
  while (const CURLMsg* message = curl_multi_info_read(multi.get(), &count)) {
    if (message->msg != CURLMSG_DONE) continue;
    const CURLcode result = message->data.result;
    Transfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    long status = 0;
    curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
    transfer->End(result != CURLE_OK                 ? curl_easy_strerror(result)
                  : status == 0 || status / 100 == 2 ? ""  // a file has none
                                                     : Concat("status ", status));
  }
}

bool WebRequest::HasNetwork() {
  if (FarEnd* end = Transfer::all->farEnd) return end->HasNetwork();
  ifaddrs* list = nullptr;
  if (getifaddrs(&list) != 0) return false;
  const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> owned(list, freeifaddrs);
  for (const ifaddrs* one = list; one; one = one->ifa_next) {
    const bool isWorking = (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    const int family = one->ifa_addr ? one->ifa_addr->sa_family : 0;
    if (isWorking && (family == AF_INET || family == AF_INET6)) return true;
  }
  return false;
}

}  // namespace engine
