// Memory for pictures while they are decoded, and until the device has them.
//
// Large pictures have their own memory pages, which return to the system at once. Otherwise each decoding
// thread would keep as much memory as its largest picture took. Setting malloc to do the same would also
// affect the driver, which would then wait for new pages whenever it makes a texture.
#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "engine/draw/Mesh.h"

namespace engine {

void* TakePages(size_t bytes);  // throws if there is no memory
void ReturnPages(void* pages, size_t bytes);

template <class T>
struct PixelMemory {
  using value_type = T;
  static constexpr size_t large = (1 << 20) / sizeof(T);

  PixelMemory() = default;
  template <class Other>
  PixelMemory(const PixelMemory<Other>&) {}

  T* allocate(size_t count) {
    return count < large ? std::allocator<T>().allocate(count)
                         : static_cast<T*>(TakePages(count * sizeof(T)));
  }
  void deallocate(T* pixels, size_t count) {
    count < large ? std::allocator<T>().deallocate(pixels, count) : ReturnPages(pixels, count * sizeof(T));
  }
  bool operator==(const PixelMemory&) const = default;
};

using Pixels = std::vector<Color32, PixelMemory<Color32>>;

}  // namespace engine
