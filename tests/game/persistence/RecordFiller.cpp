#include "tests/game/persistence/RecordFiller.h"

#include <limits>

void RecordFiller::FillValue(int32_t& value) {
  value = OneOf<int32_t>({0, 1, 2, 127, 128, 70'000, -1, INT32_MIN, INT32_MAX});
}

void RecordFiller::FillValue(int64_t& value) {
  value = OneOf<int64_t>({0, 1, 300, 1ll << 33, -1, INT64_MIN, INT64_MAX});
}

void RecordFiller::FillValue(bool& value) {
  value = Below(2) == 1;
}

void RecordFiller::FillValue(float& value) {
  using Limits = std::numeric_limits<float>;
  value = OneOf<float>({0, -0.f, 1, -1.5f, Limits::max(), Limits::infinity(), Limits::quiet_NaN()});
}

void RecordFiller::FillValue(double& value) {
  using Limits = std::numeric_limits<double>;
  value = OneOf<double>({0, -0., 1, -1.5, Limits::max(), Limits::infinity(), Limits::quiet_NaN()});
}

void RecordFiller::FillValue(std::string& text) {
  text = OneOf<std::string>({"", "a", "žuta kocka 黄", std::string(200, 'x'), std::string("\0\n", 2)});
}

void RecordFiller::FillValue(ProtoModels::Text& text) {
  text.reset();
  if (Below(3) > 0) FillValue(text.emplace());
}
