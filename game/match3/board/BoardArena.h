// Memory for the objects of one board: slots, pieces, blockers, actions. They refer to each other by plain
// pointers, even to objects that have just left the game. So an object is destroyed only when nothing can
// point to it any more:
//
// - New creates an object that lives as long as the board, unless it is let go.
// - LetGo marks an object that has left the game. It stays valid until the board has come to rest.
// - Reuse, called when the board is at rest, destroys all marked objects and makes their memory available
//   again.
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
  ~BoardArena();  // destroys the newest object first

  template <class T, class... Args>
  T* New(Args&&... args) {
    static_assert(alignof(T) <= alignof(Head));
    Head* head = Take(sizeof(T), [](void* object) { static_cast<T*>(object)->~T(); });
    return new (head + 1) T(std::forward<Args>(args)...);
  }

  // Creates an object that is needed only until the board comes to rest.
  template <class T, class... Args>
  T* NewUntilRest(Args&&... args) {
    T* made = New<T>(std::forward<Args>(args)...);
    LetGo(made);
    return made;
  }

  template <class T>
  void LetGo(T* made) {  // may be called more than once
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
    Head* before;  // a list of the live objects, in the order of their creation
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
