// Places small pictures side by side in a few large textures, so that everything that shows them can be drawn
// together: a change of texture costs as much as thousands of pixels.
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
    Vector2 scale{1}, offset{0};  // from coordinates in the picture to those in the page
  };

  explicit PicturePages(Device& device);
  ~PicturePages();

  // Finds the picture's place, and puts it on a page if it is new. For null the place is plain white. A
  // texture that is too large, or may change, is its own page.
  Place Find(Texture* texture);

  // Adds a picture before it is needed. Returns how many pixels that took, including those of a new page.
  int Add(Texture& texture, DevicePicture pixels);
  void Remove(Texture& texture);  // makes room for others

 private:
  class Page;
  struct Known {
    Ref<Texture> texture;  // to detect a new texture at the same address
    Place place;
    Shelves::Place corner{};  // of the picture with its rim, on the page
  };

  Device& device_;
  std::vector<std::unique_ptr<Page>> pages_;  // empty ones stay, without memory: a batch may still use them
  std::unordered_map<Texture*, Known> known_;

  Known Put(Texture* texture, DevicePicture pixels, int width, int height);
};

}  // namespace engine
