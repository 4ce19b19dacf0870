// Pictures that are needed for a while, such as a room's: loaded beside the game, kept as long as this lives,
// and gone with it.
//
//   PictureSet pictures({"rooms/living/sofa_0", "rooms/living/walls_0"});
//   for (; !pictures.done(); co_await NextFrame{}) bar->SetValue(pictures.progress());
//   if (!pictures.failed().empty()) co_return Retry();
//
// What is drawn with them from then on waits for nothing. Whoever drops a set half-way gives up the rest.
//
// A picture leaves when no set has it any more and nothing shows it. One that the game showed before any set
// asked for it is the game's own, and stays. No name is lost with its picture: where it is shown again, it is
// decoded again.
#pragma once

#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

class Device;
class Object;
class PicturePages;

class PictureSet {
 public:
  PictureSet() = default;
  explicit PictureSet(const std::vector<std::string>& names) { Add(names); }

  void Add(const std::vector<std::string>& names);  // of pictures; further ones at any time
  void Add(const Object& object);                   // all that it shows, and all below it, active or not

  float progress() const;                   // 0 to 1
  bool done() const;                        // all are there, but for those that failed
  std::vector<std::string> failed() const;  // so far: there is no such picture, or it is damaged

  // For the renderer, once a frame: puts onto the device what is decoded, a part of it at a time; and lets go
  // of what left, except for what is still seen.
  static void Receive(Device& device, PicturePages& pages);
  static bool isAnyLeaving();
  static void LetGo(const std::unordered_set<const Texture*>& seen, PicturePages& pages);

 private:
  class Guest;
  struct Guests;
  struct Asked {
    std::string name;
    Ref<Texture> texture;          // none when there is no such picture
    std::shared_ptr<Guest> guest;  // none for the game's own
  };

  std::vector<Asked> asked_;

  void Add(const std::string& name, Texture* texture);
};

}  // namespace engine
