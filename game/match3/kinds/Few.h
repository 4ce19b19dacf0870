// A list of at most N items, stored in place.
#pragma once

#include <array>
#include <cstddef>

namespace QvMatch3 {

template <class T, size_t N>
class Few {
 public:
  void push_back(const T& item) { items_[count_++] = item; }
  void clear() { count_ = 0; }

  size_t size() const { return count_; }
  bool empty() const { return count_ == 0; }
  const T& front() const { return items_[0]; }
  const T& operator[](size_t index) const { return items_[index]; }
  const T* begin() const { return items_.data(); }
  const T* end() const { return items_.data() + count_; }

 private:
  std::array<T, N> items_{};
  size_t count_ = 0;
};

}  // namespace QvMatch3
