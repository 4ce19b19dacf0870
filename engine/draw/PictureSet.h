// Pictures that are needed for a while, such as a room's. They are loaded while the game continues, and kept
// as long as the set exists.
//
//   PictureSet pictures({"rooms/living/sofa_0", "rooms/living/walls_0"});
//   for (; !pictures.done(); co_await NextFrame{}) bar->SetValue(pictures.progress());
//   if (!pictures.failed().empty()) co_return Retry();
//
// Once a set is done, its pictures are drawn without any wait. Destroying it earlier cancels the rest.
//
// A picture is unloaded when no set contains it any more and nothing shows it. A picture that the game showed
// before any set asked for it belongs to the game, and stays. A texture remains valid without its picture:
// when it is shown again, the picture is decoded again.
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

  void Add(const std::vector<std::string>& names);  // of pictures; more can follow at any time
  void Add(const Object& object);  // all pictures of this object and those below, active or not

  float progress() const;                   // 0 to 1
  bool done() const;                        // all are loaded, except those that failed
  std::vector<std::string> failed() const;  // missing or damaged pictures, so far

  // For the renderer, once per frame. Receive copies decoded pictures to the device, some at a time. LetGo
  // unloads the pictures that no set contains, except those that are still seen.
  static void Receive(Device& device, PicturePages& pages);
  static bool isAnyLeaving();
  static void LetGo(const std::unordered_set<const Texture*>& seen, PicturePages& pages);

 private:
  class Guest;
  struct Guests;
  struct Asked {
    std::string name;
    Ref<Texture> texture;          // null if there is no such picture
    std::shared_ptr<Guest> guest;  // null for the game's own pictures
  };

  std::vector<Asked> asked_;

  void Add(const std::string& name, Texture* texture);
};

}  // namespace engine
