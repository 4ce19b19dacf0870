// Memory that is kept for later use. A build with the address sanitizer stops at any access to it meanwhile.
#pragma once

#include <sanitizer/asan_interface.h>

#include <cstddef>

namespace engine {

inline void PutAwayMemory([[maybe_unused]] const void* start, [[maybe_unused]] size_t size) {
  ASAN_POISON_MEMORY_REGION(start, size);
}

inline void TakeBackMemory([[maybe_unused]] const void* start, [[maybe_unused]] size_t size) {
  ASAN_UNPOISON_MEMORY_REGION(start, size);
}

}  // namespace engine
