#include "engine/net/WebRequest.h"

#include <curl/curl.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

constexpr float longestSilence = 30;  // seconds without a byte

struct Free {
  void operator()(CURL* request) const { curl_easy_cleanup(request); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

}  // namespace

struct WebRequest::Transfer : std::enable_shared_from_this<Transfer> {
  struct All {
    std::shared_ptr<CURLM> multi;  // of each transfer too: one may be held longer than this
    std::vector<std::weak_ptr<Transfer>> transfers;
  };
  static Static<All> all;

  const Order order;
  const Callback<WebReply> answer;
  WebReply reply{.error = ""};
  bool done = false;

  Transfer(Order order, Callback<WebReply> answer) : order(std::move(order)), answer(std::move(answer)) {}
  ~Transfer() { curl_multi_remove_handle(multi_.get(), request_.get()); }

  void Start();
  void CountTime(float time);
  void End(std::string error);

  curl_off_t Ask(CURLINFO what) const {
    curl_off_t number = 0;
    curl_easy_getinfo(request_.get(), what, &number);
    return number;
  }

 private:
  std::shared_ptr<CURLM> multi_;
  std::unique_ptr<CURL, Free> request_;
  std::unique_ptr<curl_slist, Free> headers_;
  float running_ = 0, silent_ = 0;  // seconds
  curl_off_t moved_ = 0;            // bytes, when it was last heard of

  static size_t Write(const char* bytes, size_t one, size_t count, Transfer* to) {
    std::string& body = to->reply.body;
    if (count > to->order.largestReply - body.size()) return 0;
    body.append(bytes, one * count);
    return count;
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
  set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");  // no server may point to a file of the player's
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, 5L);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // else who gives up waits until a server's name is found
  set(CURLOPT_PRIVATE, this);
  set(CURLOPT_WRITEFUNCTION, Write);
  set(CURLOPT_WRITEDATA, this);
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

// Only frames count: a game in the background has not waited.
void WebRequest::Transfer::CountTime(float time) {
  const curl_off_t moved = Ask(CURLINFO_SIZE_DOWNLOAD_T) + Ask(CURLINFO_SIZE_UPLOAD_T);
  silent_ = moved == std::exchange(moved_, moved) ? silent_ + time : 0;
  running_ += time;
  if (silent_ >= longestSilence || (order.timeout > 0 && running_ >= order.timeout)) End("no answer in time");
}

void WebRequest::Transfer::End(std::string error) {
  if (std::exchange(done, true)) return;
  const auto held = shared_from_this();  // who is answered may drop it
  curl_multi_remove_handle(multi_.get(), request_.get());
  reply.error = std::move(error);
  answer(std::move(reply));
}

WebRequest::WebRequest(Order order, Callback<WebReply> answer)
    : transfer_(std::make_shared<Transfer>(std::move(order), std::move(answer))) {
  transfer_->Start();
}

float WebRequest::progress() const {
  if (transfer_->done) return 1;
  const auto length = static_cast<float>(transfer_->Ask(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T));
  return length > 0 ? static_cast<float>(transfer_->Ask(CURLINFO_SIZE_DOWNLOAD_T)) / length : 0;
}

void WebRequest::Receive() {
  auto& [multi, transfers] = *Transfer::all;
  std::erase_if(transfers, [](auto& known) {
    auto transfer = known.lock();
    return !transfer || transfer->done;
  });
  if (transfers.empty()) return;
  for (auto& known : std::vector(transfers)) {
    if (auto transfer = known.lock()) transfer->CountTime(Clock::UnscaledFrameTime());
  }

  int count;
  curl_multi_perform(multi.get(), &count);
  while (const CURLMsg* message = curl_multi_info_read(multi.get(), &count)) {
    if (message->msg != CURLMSG_DONE) continue;
    const CURLcode result = message->data.result;
    Transfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    long status = 0;
    curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
    transfer->End(result != CURLE_OK ? curl_easy_strerror(result)
                  : status >= 400    ? Concat("status ", status)
                                     : "");
  }
}

}  // namespace engine
