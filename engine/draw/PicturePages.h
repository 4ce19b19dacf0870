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
  static constexpr int largest = 512;  // pixels on a side; larger pictures keep a texture of their own

  struct Place {
    Texture* page = nullptr;
    Vector2 scale{1}, offset{0};  // from places in the picture to places in the page
  };

  explicit PicturePages(Device& device);
  ~PicturePages();

  // The picture is put on a page when it is new. For none it is plain white. A texture that is too large, or
  // may change, has no page but itself.
  Place Find(Texture* texture);

 private:
  class Page;
  struct Known {
    Ref<Texture> texture;  // another one may come to stand where it stood in memory
    Place place;
  };

  Device& device_;
  std::vector<std::unique_ptr<Page>> pages_;
  std::unordered_map<Texture*, Known> known_;

  Place Add(const std::vector<Color32>& pixels, int width, int height);
};

}  // namespace engine
