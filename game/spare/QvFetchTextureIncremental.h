// Lists of pictures from the web, four at a time and one list after the other. What came once is kept for six
// hours. Nothing of the game asks for any.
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
    std::shared_ptr<Texture> texture;  // none when it could not be had
  };
  using IncrementCallback = Callback<std::vector<TextureResult>, bool>;  // these came; they were the last

  struct Request {
    std::vector<TextureRequest> request;
    IncrementCallback incrementCallback;
    std::vector<TextureResult> result;  // of this increment
    int32_t currentIncrement = 0;
  };

  int32_t texturesInOneIncrement = 4;
  int64_t cacheTimeToLive = 6 * Ticks::perHour;
  int32_t nextUnusedTicket = 0;
  std::map<int32_t, Request> requests;
  std::deque<int32_t> idTickets;
  int32_t currentTicket = -1;  // none

  void Init() override;

  int32_t GetTicketForFetchTexturesQueue(std::vector<TextureRequest> list,
                                         IncrementCallback incrementCallback);
  void StopRequest(int32_t ticket);
  void StopCoroutinesForTicket(int32_t ticket);  // the list stays, and receives nothing more

 private:
  void StartNextList();
  void StartIncrement();
  void FinishIncrement();
  Steps Download(TextureRequest request);
  void Take(TextureResult result);
};
