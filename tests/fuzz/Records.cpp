// Feeds the reader of records with anything that may upset it. Runs until it finds something or is stopped:
//
//   ninja -C build fuzz_records && build/fuzz_records build/found tests/fuzz/records
//
// Inputs that reach new code are added to the first folder, which has to exist. An input that crashed belongs into
// tests/fuzz/records: every run of the tests tries what is there.
#include "tests/fuzz/RecordCheck.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  if (!IsRecordOrRefused({reinterpret_cast<const char*>(data), size})) __builtin_trap();
  return 0;
}
