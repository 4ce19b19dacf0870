#include "game/spare/Snowflake.h"

#include <chrono>
#include <mutex>
#include <stdexcept>

namespace Orvane::Utils {
namespace {

int64_t machine = 0, datacenter = 0, sequence = 0, lastTimestamp = -1;
std::mutex syncRoot;

}  // namespace

Snowflake& Snowflake::Instance() {
  static Snowflake snowflake;
  return snowflake;
}

void Snowflake::Snowflakes(int64_t machineId, int64_t datacenterId) {
  std::lock_guard lock(syncRoot);
  if (machineId > maxMachineId) throw std::invalid_argument("机器码ID非法");
  if (machineId >= 0) machine = machineId;
  if (datacenterId > maxDatacenterId) throw std::invalid_argument("数据中心ID非法");
  if (datacenterId >= 0) datacenter = datacenterId;
}

int64_t Snowflake::NextId() {
  std::lock_guard lock(syncRoot);
  int64_t timestamp = GetTimestamp();
  if (timestamp == lastTimestamp) {
    sequence = (sequence + 1) & sequenceMask;
    if (sequence == 0) timestamp = GetNextTimestamp(lastTimestamp);
  } else {
    sequence = 0;
  }
  if (timestamp < lastTimestamp) throw std::runtime_error("时间戳比上一次生成ID时时间戳还小，故异常");
  lastTimestamp = timestamp;
  return (timestamp - twepoch) << timestampLeftShift | datacenter << datacenterIdShift |
         machine << machineIdShift | sequence;
}

int64_t Snowflake::GetTimestamp() {
  using namespace std::chrono;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

int64_t Snowflake::GetNextTimestamp(int64_t lastTimestamp) {
  int64_t timestamp = GetTimestamp();
  while (timestamp <= lastTimestamp) timestamp = GetTimestamp();
  return timestamp;
}

}  // namespace Orvane::Utils
