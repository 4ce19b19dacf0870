// Feeds the reader of records with unusual input, until an input breaks it or the program is stopped:
//
//   ninja -C build/play fuzz_records && mkdir -p build/found
//   build/play/fuzz_records build/found tests/fuzz/records
//
// Inputs that reach new code are added to the first folder. An input that caused a crash belongs in
// tests/fuzz/records, where every run of the tests tries it again.
#include "tests/fuzz/RecordCheck.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  if (!IsRecordOrRefused({reinterpret_cast<const char*>(data), size})) __builtin_trap();
  return 0;
}
