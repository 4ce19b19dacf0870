// Brings to the disk what was written. The system has that at once, so a killed program loses nothing; a
// power cut takes what is not on the disk yet. The disk needs 0.3 to 20 ms, too long for a frame: so another
// thread waits for it.
#pragma once

#include <string>

#include "engine/store/OpenFile.h"

namespace engine {

class Flusher {
 public:
  static void Add(const std::string& path, OpenFile file);  // takes the place of an older one at that path
  static void Wait();                                       // until all is on the disk
};

}  // namespace engine
