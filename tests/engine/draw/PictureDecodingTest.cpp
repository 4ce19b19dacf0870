#include "engine/draw/PictureDecoding.h"

#include <gtest/gtest.h>
#include <zlib.h>

#include <fstream>
#include <thread>

#include "engine/base/Content.h"

using namespace std::string_literals;

namespace engine {
namespace {

std::string ChunkOfPng(const std::string& kind, const std::string& data,
                       std::optional<size_t> promised = {}) {
  auto number = [](size_t value) {
    std::string bytes;
    for (int bits = 24; bits >= 0; bits -= 8) bytes += static_cast<char>(value >> bits);
    return bytes;
  };
  const std::string told = kind + data;
  return number(promised.value_or(data.size())) + told +
         number(crc32(0, reinterpret_cast<const Bytef*>(told.data()), told.size()));
}

// The head holds the size, the bits of a channel, the kind of colours, 0, 0, and 1 for an interlaced picture.
std::string Png(const std::string& head, const std::string& chunks) {
  return "\x89PNG\r\n\x1a\n" + ChunkOfPng("IHDR", head) + chunks + ChunkOfPng("IEND", "");
}

// Each row begins with a 0.
std::string PixelsOfPng(const std::string& rows) {
  uLongf size = compressBound(rows.size());
  std::string packed(size, 0);
  compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(rows.data()),
           rows.size());
  packed.resize(size);
  return ChunkOfPng("IDAT", packed);
}

// Zeros, packed to about a kilobyte for each megabyte.
std::string MegabytesOfNothing(int count) {
  std::string nothing(1 << 20, 0), packed(1 << 12, 0);
  z_stream stream{.next_in = reinterpret_cast<Bytef*>(nothing.data()),
                  .avail_in = static_cast<uInt>(nothing.size()),
                  .next_out = reinterpret_cast<Bytef*>(packed.data()),
                  .avail_out = static_cast<uInt>(packed.size())};
  deflateInit(&stream, 9);
  deflate(&stream, Z_FULL_FLUSH);  // resets the packer, so that the same bytes can follow again
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  const std::string next = packed.substr(2);
  while (--count > 0) packed += next;
  return packed;
}

// A JPEG of 8 x 8 pixels in this many scans: first the mean value, then each further coefficient, bit by bit.
std::string JpegInScans(int count) {
  const std::string table = "\x01\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0"s;
  std::string file = "\xff\xd8\xff\xdb\0\x43\0"s + std::string(64, 1) +
                     "\xff\xc2\0\x0b\x08\0\x08\0\x08\x01\x01\x11\0\xff\xc4\0\x14\0"s + table +
                     "\xff\xc4\0\x14\x10"s + table;
  for (int scan = 0; scan < count; ++scan) {
    const int part = (scan + 13) / 14, bit = part > 0 ? 13 - (scan - 1) % 14 : 0;
    const int bitBefore = part > 0 && bit < 13 ? bit + 1 : 0;
    file += "\xff\xda\0\x08\x01\x01\0"s;
    for (int setting : {part, part, bitBefore << 4 | bit, 0x7f}) file += static_cast<char>(setting);
  }
  return file + "\xff\xd9";
}

// The kind is recognised by the first bytes. A size that no device can show is refused, because a few bytes
// can promise gigabytes.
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

// Two pixels, one beside the other.
TEST(Pictures, HaveTheColorsOfAPngHoweverItStoresThem) {
  const std::string palette = ChunkOfPng("PLTE", "\xff\0\0\0\0\xff"s) + ChunkOfPng("tRNS", "\xff\x80");
  struct {
    std::string kind, before, rows;
    Color32 left, right;
  } cases[] = {{"\x08\x06\0\0\0"s, "", "\0\x01\x02\x03\x04\x05\x06\x07\x08"s, {1, 2, 3, 4}, {5, 6, 7, 8}},
               {"\x08\x02\0\0\0"s, "", "\0\x01\x02\x03\x05\x06\x07"s, {1, 2, 3}, {5, 6, 7}},
               {"\x08\x02\0\0\x01"s, "", "\0\x01\x02\x03\0\x05\x06\x07"s, {1, 2, 3}, {5, 6, 7}},
               {"\x10\x04\0\0\0"s, "", "\0\x09\x09\x04\x04\xff\xff\0\0"s, {9, 9, 9, 4}, {255, 255, 255, 0}},
               {"\x01\x03\0\0\0"s, palette, "\0\x40"s, {255, 0, 0}, {0, 0, 255, 128}}};
  for (auto& test : cases) {
    const auto picture =
        Picture::Decode(Png("\0\0\0\x02\0\0\0\x01"s + test.kind, test.before + PixelsOfPng(test.rows)));
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->At(0, 0), test.left);
    EXPECT_EQ(picture->At(1, 0), test.right);
  }
}

// This holds whatever follows the head, because people play on devices with little memory.
TEST(Pictures, TakeAsMuchAsTheirHeadSays) {
  auto most = [] {  // the most memory that this program has ever taken, in megabytes
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word && word != "VmPeak:";) {
    }
    int64_t kilobytes = 0;
    status >> kilobytes;
    return kilobytes >> 10;
  };
  const std::string head = "\0\0\0\x08\0\0\0\x08\x08\x06\0\0\0"s, nothing = MegabytesOfNothing(200);
  const int64_t before = most();
  for (const std::string& chunk :
       {ChunkOfPng("IDAT", nothing), ChunkOfPng("IDAT", "", 1 << 30), ChunkOfPng("zTXt", "a\0\0"s + nothing)})
    Picture::Decode(Png(head, chunk));
  EXPECT_LT(most() - before, 50);

  EXPECT_TRUE(Picture::Decode(JpegInScans(100)));
  EXPECT_FALSE(Picture::Decode(JpegInScans(800))) << "a large one would take a minute";
}

// Memory is reserved for the size at the start of the file. Pixels of another size would not fit.
TEST(Pictures, AreAsLargeAsTheirStartSays) {
  const std::string small = "\0\0\0\x02\0\0\0\x02\x08\x06\0\0\0"s,
                    large = "\0\0\x02\0\0\0\x02\0\x08\x06\0\0\0"s;
  const std::string pixels = PixelsOfPng(std::string(512 * (1 + 512 * 4), 0));
  ASSERT_TRUE(Picture::Decode(Png(large, pixels)));
  EXPECT_FALSE(
      Picture::Decode("\x89PNG\r\n\x1a\n" + ChunkOfPng("abCd", small) + Png(large, pixels).substr(8)));

  std::string webp = *Content::Read("pictures/rooms/living/sofa_0.webp");
  ASSERT_EQ(webp.substr(12, 4), "VP8X");
  webp.replace(24, 6, "\x01\0\0\x01\0\0"s);  // 2 x 2 pixels, each side stored less one
  EXPECT_FALSE(Picture::Decode(webp));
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
