#include "engine/draw/DevicePicture.h"

#include <algorithm>
#include <bit>
#include <limits>
#include <utility>

#include "engine/base/Content.h"
#include "engine/draw/Device.h"

namespace engine {
namespace {

using Size = DevicePicture::Size;

// Colours multiplied by their alpha can be blended between pixels without a dark rim.
bool MultiplyByAlpha(Pixels& pixels) {
  bool isOpaque = true;
  for (Color32& p : pixels) {
    if (p.a == 255) continue;
    isOpaque = false;
    auto times = [&](uint8_t part) { return static_cast<uint8_t>((part * p.a + 127) / 255); };
    p = {times(p.r), times(p.g), times(p.b), p.a};
  }
  return isOpaque;
}

void TurnOver(Size& size) {
  auto row = [&](int y) { return size.colors.begin() + static_cast<ptrdiff_t>(y) * size.width; };
  for (int low = 0, high = size.height - 1; low < high; ++low, --high) {
    std::swap_ranges(row(low), row(low + 1), row(high));
  }
}

Size WithRim(const Size& size) {
  constexpr int rim = DevicePicture::rim;
  Size framed{DevicePicture::Framed(size.width), DevicePicture::Framed(size.height), {}};
  framed.colors.reserve(static_cast<size_t>(framed.width) * framed.height);
  for (int y = 0; y < framed.height; ++y) {
    const Color32* row =
        &size.colors[static_cast<size_t>(std::clamp(y - rim, 0, size.height - 1)) * size.width];
    framed.colors.insert(framed.colors.end(), rim, row[0]);
    framed.colors.insert(framed.colors.end(), row, row + size.width);
    framed.colors.insert(framed.colors.end(), framed.width - size.width - rim, row[size.width - 1]);
  }
  return framed;
}

uint32_t Mean(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {  // of four colours, two parts at a time
  constexpr uint32_t parts = 0x00FF00FF, rounding = 0x00020002;
  uint32_t even = ((a & parts) + (b & parts) + (c & parts) + (d & parts) + rounding) >> 2 & parts;
  uint32_t odd =
      ((a >> 8 & parts) + (b >> 8 & parts) + (c >> 8 & parts) + (d >> 8 & parts) + rounding) >> 2 & parts;
  return even | odd << 8;
}

// An odd last row or column is left out.
Size Half(const Size& size) {
  Size half{size.width / 2, size.height / 2, {}};
  half.colors.reserve(static_cast<size_t>(half.width) * half.height);
  for (int y = 0; y < half.height; ++y) {
    const Color32* from = size.colors.data() + static_cast<ptrdiff_t>(2 * y) * size.width;
    for (int x = 0; x < 2 * half.width; x += 2) {
      auto at = [&](int i) { return std::bit_cast<uint32_t>(from[i]); };
      half.colors.push_back(
          std::bit_cast<Color32>(Mean(at(x), at(x + 1), at(x + size.width), at(x + size.width + 1))));
    }
  }
  return half;
}

}  // namespace

DevicePicture::DevicePicture(Picture picture, bool framed) : isFramed_(framed) {
  sizes_.reserve(sizes);
  Size& whole = sizes_.emplace_back(picture.width, picture.height, std::move(picture.pixels));
  isOpaque_ = MultiplyByAlpha(whole.colors);
  TurnOver(whole);
  if (!isOpaque_) silhouette_ = {whole.width, whole.height, whole.colors};
  if (framed) whole = WithRim(whole);
  // Made here, since a driver without graphics hardware takes ten times as long.
  while (sizes_.size() < sizes && sizes_.back().width > 1 && sizes_.back().height > 1) {
    sizes_.push_back(Half(sizes_.back()));
  }
}

std::optional<DevicePicture> DevicePicture::OfFile(const std::string& path, bool framed) {
  auto picture = Picture::Decode(Content::ReadPath(path).value_or(""));
  if (!picture) return {};
  return DevicePicture(std::move(*picture), framed);
}

bool DevicePicture::Upload(Device& device, const DeviceObject& texture, int x, int y, int& pixels) {
  for (; uploading_ < sizes_.size() && pixels > 0; ++uploading_, row_ = 0) {
    Size& size = sizes_[uploading_];
    int rows = std::clamp(pixels / size.width, 1, size.height - row_);
    device.ChangeColors(texture, static_cast<int>(uploading_),
                        {x >> uploading_, (y >> uploading_) + row_, size.width, rows},
                        &size.colors[static_cast<size_t>(row_) * size.width]);
    pixels -= rows * size.width;
    row_ += rows;
    if (row_ < size.height) return false;
    size.colors = {};
  }
  return uploading_ == sizes_.size();
}

void DevicePicture::Upload(Device& device, const DeviceObject& texture, int x, int y) {
  int all = std::numeric_limits<int>::max();
  Upload(device, texture, x, y, all);
}

}  // namespace engine
