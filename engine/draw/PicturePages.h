// Small pictures side by side in a few large textures, so that whatever shows them is drawn in one go: a
// change of texture costs as much as thousands of pixels.
//
// Each picture gets a rim that repeats its outermost pixels, wide enough for its smallest copy on the page.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/draw/Shelves.h"
#include "engine/draw/Texture.h"

namespace engine {

class PicturePages {
 public:
  struct Place {
    Texture* page = nullptr;
    Vector2 scale{1}, offset{0};  // from places in the picture to places in the page
  };

  explicit PicturePages(Device& device);
  ~PicturePages();

  // The picture is put on a page when it is new. For none it is plain white. A texture that is too large, or
  // may change, has no page but itself.
  Place Find(Texture* texture);

  // Before anybody asks for it. Answers how many pixels that took, with those of a new page.
  int Add(Texture& texture, DevicePicture pixels);
  void Remove(Texture& texture);  // others get its place

 private:
  class Page;
  struct Known {
    Ref<Texture> texture;  // another one may come to stand where it stood in memory
    Place place;
    Shelves::Place corner{};  // of its frame, on the page
  };

  Device& device_;
  std::vector<std::unique_ptr<Page>> pages_;  // an empty one stays, without memory: a batch may still name it
  std::unordered_map<Texture*, Known> known_;

  Known Put(Texture* texture, DevicePicture pixels, int width, int height);
};

}  // namespace engine
