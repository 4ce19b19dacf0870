// Feeds the reader of records with anything that may upset it, until it finds something or is stopped:
//
//   ninja -C build/play fuzz_records && mkdir -p build/found
//   build/play/fuzz_records build/found tests/fuzz/records
//
// Inputs that reach new code are added to the first folder. One that it crashed on belongs into
// tests/fuzz/records, where every run of the tests tries it again.
#include "tests/fuzz/RecordCheck.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  if (!IsRecordOrRefused({reinterpret_cast<const char*>(data), size})) __builtin_trap();
  return 0;
}
