#include "engine/draw/PictureDecoding.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Content.h"

namespace engine {
namespace {

TEST(Threads, DecodePicturesWhileOthersAreGivenUp) {
  const std::string path = Content::PathOf("pictures/icons/gear.png");
  std::vector<std::shared_ptr<PictureDecoding>> wanted;
  for (int i = 0; i < 40; ++i) {
    auto decoding = PictureDecoding::Start(path, i % 4 == 0);
    if (i % 2 == 0) wanted.push_back(decoding);
  }
  wanted.push_back(PictureDecoding::Start("nowhere", false));
  for (auto& decoding : wanted) {
    while (!decoding->done()) std::this_thread::yield();
    EXPECT_EQ(decoding->pixels.has_value(), decoding != wanted.back());
  }
}

TEST(Threads, DecodePicturesOfAPackThatMayLeave) {
  const std::string name = "pictures/packed.png", gear = *Content::Read("pictures/icons/gear.png");
  for (int i = 0; i < 20; ++i) {
    auto pack = Content::Add({{name, gear}});
    auto decoding = PictureDecoding::Start(Content::PathOf(name), false);
    if (i % 2) pack.reset();
    while (!decoding->done()) std::this_thread::yield();
    EXPECT_TRUE(decoding->pixels || !pack);
  }
}

}  // namespace
}  // namespace engine
