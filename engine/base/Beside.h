// Work that another thread does while the game goes on: reading and decoding. It gets a thread of half the
// processors; the others are for the game, and for a driver without graphics hardware.
#pragma once

#include <functional>
#include <memory>

namespace engine {

class Beside {
 public:
  // Whoever waits for the work holds this meanwhile; if nobody does any more, it is left out.
  static void Start(std::weak_ptr<void> wanted, std::function<void()> work);

  // Until all that was started is done. For who steps the time: else it would depend on the machine in which
  // frame something comes.
  static void WaitForAll();
};

}  // namespace engine
