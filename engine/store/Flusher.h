// Flushes written files to the disk. The system has the written data at once, so a killed program loses
// nothing, but a power cut loses what is not on the disk yet. The disk needs 0.3 to 20 ms, which is too long
// for a frame, so another thread waits for it.
#pragma once

#include <string>

#include "engine/store/OpenFile.h"

namespace engine {

class Flusher {
 public:
  static void Add(const std::string& path, OpenFile file);  // replaces a waiting file with the same path
  static void Wait();                                       // until all files are on the disk
};

}  // namespace engine
