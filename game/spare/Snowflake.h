// Numbers of 64 bits that no other machine gives, and that grow with time: the milliseconds since an epoch of
// their own, then the data centre's number, the machine's, and a counter. All objects share their state, and
// any thread may ask. Nothing of the game needs one.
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

  // A number below 0 leaves the one that is there; one above 31 is thrown as an error.
  explicit Snowflake(int64_t machineId = 0, int64_t datacenterId = -1) {
    Snowflakes(machineId, datacenterId);
  }
  void Snowflakes(int64_t machineId, int64_t datacenterId);

  // Throws when the clock went back. It reads the machine's own: it may have to wait for the next
  // millisecond, and the game's clock stands still within a frame.
  int64_t NextId();

  static int64_t GetTimestamp();
  static int64_t GetNextTimestamp(int64_t lastTimestamp);
};

}  // namespace Orvane::Utils
