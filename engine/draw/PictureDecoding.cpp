#include "engine/draw/PictureDecoding.h"

#include <malloc.h>

#include "engine/base/Beside.h"

namespace engine {

namespace {

// What pixels took goes back to the system at once. Else each thread would keep it for later.
void KeepNoPixels() {
#ifdef M_MMAP_THRESHOLD
  constexpr int large = 1 << 20;
  [[maybe_unused]] static const int once = mallopt(M_MMAP_THRESHOLD, large);
#endif
}

}  // namespace

std::shared_ptr<PictureDecoding> PictureDecoding::Start(std::string path, bool framed) {
  KeepNoPixels();
  auto decoding = std::make_shared<PictureDecoding>();
  Beside::Start(decoding, [path = std::move(path), framed, decoding = decoding.get()] {
    decoding->pixels = DevicePicture::OfFile(path, framed);
    decoding->done_ = true;
  });
  return decoding;
}

}  // namespace engine
