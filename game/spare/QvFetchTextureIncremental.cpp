#include "game/spare/QvFetchTextureIncremental.h"

#include "engine/draw/Picture.h"
#include "engine/net/ContentPack.h"
#include "engine/net/WebRequest.h"
#include "game/core/QvDebug.h"
#include "game/server/QvRequestCache.h"

void QvFetchTextureIncremental::Init() {
  QvDebug::Log("clear cache");
  ContentPack::ForgetAll();
}

int32_t QvFetchTextureIncremental::GetTicketForFetchTexturesQueue(std::vector<TextureRequest> list,
                                                                  IncrementCallback incrementCallback) {
  QvDebug::DebugLog(static_cast<int>(list.size()));
  const int32_t ticket = nextUnusedTicket++;
  requests[ticket] = {std::move(list), std::move(incrementCallback)};
  idTickets.push_back(ticket);
  if (currentTicket < 0) StartNextList();
  return ticket;
}

void QvFetchTextureIncremental::StopRequest(int32_t ticket) {
  StopCoroutinesForTicket(ticket);
  requests.erase(ticket);
  if (ticket == currentTicket) StartNextList();
}

void QvFetchTextureIncremental::StopCoroutinesForTicket(int32_t ticket) {
  if (ticket == currentTicket) StopRunning();
}

void QvFetchTextureIncremental::StartNextList() {
  currentTicket = -1;
  while (currentTicket < 0 && !idTickets.empty()) {
    if (requests.contains(idTickets.front())) currentTicket = idTickets.front();
    idTickets.pop_front();
  }
  if (currentTicket < 0) return;
  requests[currentTicket].request.empty() ? FinishIncrement() : StartIncrement();
}

void QvFetchTextureIncremental::StartIncrement() {
  Request& current = requests[currentTicket];
  current.result.clear();
  const auto first = static_cast<size_t>(current.currentIncrement * texturesInOneIncrement);
  const size_t end = std::min(first + static_cast<size_t>(texturesInOneIncrement), current.request.size());
  const std::vector<TextureRequest> wanted(current.request.begin() + static_cast<ptrdiff_t>(first),
                                           current.request.begin() + static_cast<ptrdiff_t>(end));
  for (const TextureRequest& one : wanted) Run(Download(one));  // the last call may finish the list at once
}

Steps QvFetchTextureIncremental::Download(TextureRequest request) {
  TextureResult result{request.textureSetId, nullptr};
  if (auto kept = QvRequestCache::instance()->Get<std::shared_ptr<Texture>>(request.url)) {
    result.texture = *kept;
  } else if (!request.url.empty()) {
    const WebRequest web({.address = request.url, .largestReply = 4 << 20});
    while (!web.reply()) co_await NextFrame{};
    auto picture = web.reply()->worked() ? Picture::Decode(web.reply()->body) : std::nullopt;
    if (picture) {
      result.texture = std::make_shared<Texture>(std::move(*picture));
      QvRequestCache::instance()->Put(request.url, result.texture, cacheTimeToLive);
    }
  }
  Take(std::move(result));
}

void QvFetchTextureIncremental::Take(TextureResult result) {
  const auto current = requests.find(currentTicket);
  if (current == requests.end()) return;
  const auto& [request, callback, results, increment] = current->second;
  current->second.result.push_back(std::move(result));
  const size_t left = request.size() - static_cast<size_t>(increment * texturesInOneIncrement);
  if (results.size() >= std::min(left, static_cast<size_t>(texturesInOneIncrement))) FinishIncrement();
}

void QvFetchTextureIncremental::FinishIncrement() {
  const int32_t ticket = currentTicket;
  Request& current = requests[ticket];
  ++current.currentIncrement;
  const bool isFinished =
      static_cast<size_t>(current.currentIncrement * texturesInOneIncrement) >= current.request.size();
  const IncrementCallback callback = current.incrementCallback;
  callback(current.result, isFinished);
  if (ticket != currentTicket || !requests.contains(ticket)) return;  // the callback has stopped this list
  if (!isFinished) return StartIncrement();
  requests.erase(ticket);
  StartNextList();
}
