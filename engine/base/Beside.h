// Runs work such as reading and decoding in other threads, while the game continues. It uses half of the
// processors; the others remain for the game, and for a graphics driver without hardware.
#pragma once

#include <functional>
#include <memory>

namespace engine {

class Beside {
 public:
  // The work is skipped if wanted has expired when its turn comes: nothing needs the result any more.
  static void Start(std::weak_ptr<void> wanted, std::function<void()> work);

  // Waits until all started work is done. For programs that step time by hand: otherwise the frame in which a
  // result arrives would depend on the machine.
  static void WaitForAll();
};

}  // namespace engine
