#include "game/match3/board/BoardArena.h"

#include <algorithm>

#include "engine/base/AwayMemory.h"

namespace QvMatch3 {

constexpr size_t classStep = 64;  // sizes are rounded up to multiples, so that similar types share memory

BoardArena::~BoardArena() {
  while (last_) End(last_);
  for (auto& spare : spare_) {
    for (Head* head : spare) engine::TakeBackMemory(head + 1, head->sizeClass * classStep);
  }
}

BoardArena::Head* BoardArena::Take(size_t size, void (*end)(void*)) {
  const size_t sizeClass = (size + classStep - 1) / classStep;
  if (spare_.size() <= sizeClass) spare_.resize(sizeClass + 1);

  Head* head;
  if (auto& spare = spare_[sizeClass]; !spare.empty()) {
    head = spare.back();
    spare.pop_back();
    engine::TakeBackMemory(head + 1, sizeClass * classStep);
  } else {
    const size_t bytes = sizeof(Head) + sizeClass * classStep;
    if (left_ < bytes) {
      left_ = std::max(blockSize, bytes);
      free_ = blocks_.emplace_back(new std::byte[left_]).get();
    }
    head = reinterpret_cast<Head*>(free_);
    free_ += bytes;
    left_ -= bytes;
  }
  *head = {last_, nullptr, end, static_cast<unsigned>(sizeClass), false};
  if (last_) last_->next = head;
  return last_ = head;
}

void BoardArena::LetGo(Head* head) {
  if (!std::exchange(head->isLetGo, true)) letGo_.push_back(head);
}

void BoardArena::Reuse() {
  for (Head* head : letGo_) End(head);
  letGo_.clear();
}

void BoardArena::End(Head* head) {
  head->end(head + 1);
  if (head->before) head->before->next = head->next;
  (head->next ? head->next->before : last_) = head->before;
  spare_[head->sizeClass].push_back(head);
  engine::PutAwayMemory(head + 1, head->sizeClass * classStep);  // the sanitiser reports any later use
}

}  // namespace QvMatch3
