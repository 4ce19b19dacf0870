// Downloads lists of pictures from the web, one list after another and four pictures at a time. Downloaded
// pictures are cached for six hours. The game doesn't use this class.
#pragma once

#include <deque>

#include "engine/base/Callback.h"
#include "engine/draw/Texture.h"
#include "game/core/Singletons.h"
#include "game/core/Ticks.h"

class QvFetchTextureIncremental : public BehaviourSingletonInit<QvFetchTextureIncremental> {
 public:
  struct TextureRequest {
    int32_t textureSetId = 0;
    std::string url;
  };
  struct TextureResult {
    int32_t textureSetId = 0;
    std::shared_ptr<Texture> texture;  // null if the download failed
  };
  using IncrementCallback = Callback<std::vector<TextureResult>, bool>;  // new results; are they the last?

  struct Request {
    std::vector<TextureRequest> request;
    IncrementCallback incrementCallback;
    std::vector<TextureResult> result;  // results of the current increment
    int32_t currentIncrement = 0;
  };

  int32_t texturesInOneIncrement = 4;
  int64_t cacheTimeToLive = 6 * Ticks::perHour;
  int32_t nextUnusedTicket = 0;
  std::map<int32_t, Request> requests;
  std::deque<int32_t> idTickets;
  int32_t currentTicket = -1;  // -1: none

  void Init() override;

  int32_t GetTicketForFetchTexturesQueue(std::vector<TextureRequest> list,
                                         IncrementCallback incrementCallback);
  void StopRequest(int32_t ticket);
  void StopCoroutinesForTicket(int32_t ticket);  // the list stays, but receives no more pictures

 private:
  void StartNextList();
  void StartIncrement();
  void FinishIncrement();
  Steps Download(TextureRequest request);
  void Take(TextureResult result);
};
