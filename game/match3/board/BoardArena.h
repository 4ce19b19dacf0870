// Where the objects of one board live: slots, pieces, blockers, actions. They refer to each other by plain
// pointers, also to what left the game a moment ago, so nothing ends before nobody can hold it any more:
//
// - New makes something that lives as long as the board, unless it is let go.
// - LetGo says that it has left the game. It stays as it is until the board has come to rest.
// - Reuse, called at such a moment, ends all that was let go, and its memory serves again.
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
    static_assert(alignof(T) <= alignof(Head));
    Head* head = Take(sizeof(T), [](void* object) { static_cast<T*>(object)->~T(); });
    return new (head + 1) T(std::forward<Args>(args)...);
  }

  // Made for what is going on now, and let go at once.
  template <class T, class... Args>
  T* NewUntilRest(Args&&... args) {
    T* made = New<T>(std::forward<Args>(args)...);
    LetGo(made);
    return made;
  }

  template <class T>
  void LetGo(T* made) {  // more than once does no harm
    if constexpr (std::is_polymorphic_v<T>) {
      LetGo(static_cast<Head*>(dynamic_cast<void*>(made)) - 1);
    } else {
      LetGo(static_cast<Head*>(static_cast<void*>(made)) - 1);
    }
  }
  void Reuse();

  size_t memory() const { return blocks_.size() * blockSize; }

 private:
  static constexpr size_t blockSize = 64 * 1024;

  struct alignas(std::max_align_t) Head {
    Head* before;  // of those that live, in the order in which they were made
    Head* next;
    void (*end)(void*);
    unsigned sizeClass;
    bool isLetGo;
  };

  std::vector<std::unique_ptr<std::byte[]>> blocks_;
  std::byte* free_ = nullptr;  // the rest of the newest block
  size_t left_ = 0;
  Head* last_ = nullptr;
  std::vector<Head*> letGo_;
  std::vector<std::vector<Head*>> spare_;  // by size class

  Head* Take(size_t size, void (*end)(void*));
  void LetGo(Head* head);
  void End(Head* head);
};

}  // namespace QvMatch3
