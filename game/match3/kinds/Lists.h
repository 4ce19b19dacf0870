// For short lists without duplicates, in the order in which items were added.
#pragma once

#include <algorithm>
#include <type_traits>
#include <vector>

namespace QvMatch3 {

template <class T, class Value>
bool Contains(const std::vector<T>& list, const Value& value) {
  return std::ranges::find(list, value) != list.end();
}

template <class T>
void AddOnce(std::vector<T>& list, const std::type_identity_t<T>& value) {
  if (!Contains(list, value)) list.push_back(value);
}

}  // namespace QvMatch3
