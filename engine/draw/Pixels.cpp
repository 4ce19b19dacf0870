#include "engine/draw/Pixels.h"

#include <sys/mman.h>

#include <new>

namespace engine {

void* TakePages(size_t bytes) {
  void* pages = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
  if (pages == MAP_FAILED) throw std::bad_alloc();
  madvise(pages, bytes, MADV_HUGEPAGE);  // large pages, if available: they are ready sooner
  return pages;
}

void ReturnPages(void* pages, size_t bytes) {
  munmap(pages, bytes);
}

}  // namespace engine
