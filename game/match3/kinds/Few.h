// A list of at most N items, stored in place.
#pragma once

#include <array>
#include <cstddef>

namespace QvMatch3 {

template <class T, size_t N>
class Few {
 public:
  constexpr void push_back(const T& item) { items_[count_++] = item; }
  constexpr void clear() { count_ = 0; }

  constexpr size_t size() const { return count_; }
  constexpr bool empty() const { return count_ == 0; }
  constexpr const T& front() const { return items_[0]; }
  constexpr const T& operator[](size_t index) const { return items_[index]; }
  constexpr const T* begin() const { return items_.data(); }
  constexpr const T* end() const { return items_.data() + count_; }

 private:
  std::array<T, N> items_{};
  size_t count_ = 0;
};

}  // namespace QvMatch3
