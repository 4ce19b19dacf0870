// Where the objects of one board live: slots, pieces, blockers, actions. They refer to each other by plain
// pointers, also to what left the board long ago, so nothing is freed before the board goes, and then
// everything at once.
#pragma once

#include <cstddef>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>
#include <vector>

namespace QvMatch3 {

class BoardArena {
 public:
  BoardArena() = default;
  BoardArena(const BoardArena&) = delete;
  ~BoardArena();  // the last that was made goes first

  template <class T, class... Args>
  T* New(Args&&... args) {
    T* made = new (Take(sizeof(T), alignof(T))) T(std::forward<Args>(args)...);
    if constexpr (!std::is_trivially_destructible_v<T>) {
      ends_.push_back({made, [](void* object) { static_cast<T*>(object)->~T(); }});
    }
    return made;
  }

 private:
  struct End {
    void* object;
    void (*destroy)(void*);
  };

  std::vector<std::unique_ptr<std::byte[]>> blocks_;
  std::byte* free_ = nullptr;
  size_t left_ = 0;
  std::vector<End> ends_;

  void* Take(size_t size, size_t alignment);
};

}  // namespace QvMatch3
