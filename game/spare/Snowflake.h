// Creates 64-bit ids that are unique across machines and increase with time. They consist of the milliseconds
// since twepoch, the number of the data centre, that of the machine, and a counter. All instances share their
// state, and can be used from any thread. The game doesn't use this class.
#pragma once

#include <cstdint>

namespace Orvane::Utils {

class Snowflake {
 public:
  static constexpr int64_t twepoch = 687'888'001'020;  // in milliseconds since 1970
  static constexpr int machineIdBits = 5, datacenterIdBits = 5, sequenceBits = 12;
  static constexpr int64_t maxMachineId = 31, maxDatacenterId = 31, sequenceMask = 4095;
  static constexpr int machineIdShift = sequenceBits, datacenterIdShift = machineIdShift + machineIdBits;
  static constexpr int timestampLeftShift = datacenterIdShift + datacenterIdBits;

  static Snowflake& Instance();

  // A negative number keeps the current value. A number above 31 throws an exception.
  explicit Snowflake(int64_t machineId = 0, int64_t datacenterId = -1) {
    Snowflakes(machineId, datacenterId);
  }
  void Snowflakes(int64_t machineId, int64_t datacenterId);

  // Throws an exception if the clock was put back. This uses the system clock, because it may have to wait
  // for the next millisecond, and the game's clock doesn't advance within a frame.
  int64_t NextId();

  static int64_t GetTimestamp();
  static int64_t GetNextTimestamp(int64_t lastTimestamp);
};

}  // namespace Orvane::Utils
