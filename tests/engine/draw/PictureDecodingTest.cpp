#include "engine/draw/PictureDecoding.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Content.h"

using namespace std::string_literals;

namespace engine {
namespace {

// By their first bytes, and only if a device can show them: a few bytes can promise gigabytes.
TEST(Pictures, AreOfThreeKindsWholeAndOfASizeThatCanBeShown) {
  const std::string png = *Content::Read("pictures/icons/gear.png"),
                    jpeg = *Content::Read("pictures/title/home.jpg"),
                    webp = *Content::Read("pictures/rooms/living/sofa_0.webp");
  for (const std::string& file : {png, jpeg, webp}) {
    const auto picture = Picture::Decode(file);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->pixels.size(), static_cast<size_t>(picture->width) * picture->height);
    EXPECT_FALSE(Picture::Decode(file.substr(0, file.size() / 2)));
    EXPECT_FALSE(Picture::Decode(file.substr(0, 20)));
  }
  std::string wide = png;
  wide[18] = 1;  // 65,536 pixels and more
  std::string promise = "RIFF\x18\0\0\0WEBPVP8L\x0b\0\0\0\x2f\xff\xff\xff\x0f\0\0\0\0\0\0\0"s;
  for (const std::string& file :
       {""s, "P6 2 2 65535\n"s, "BM\x1e\0\0\0\0\0\0\0\x1a\0\0\0\x0c\0\0\0\0\0\0\0\x01\0\x18\0"s, wide,
        promise})
    EXPECT_FALSE(Picture::Decode(file)) << file.substr(0, 4);
}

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
