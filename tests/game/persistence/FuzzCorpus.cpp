#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>

#include "tests/fuzz/RecordCheck.h"

TEST(FuzzCorpus, IsRecordsOrRefused) {
  int inputs = 0;
  for (const auto& entry : std::filesystem::directory_iterator(TESTS_FOLDER "/fuzz/records")) {
    std::ifstream file(entry.path(), std::ios::binary);
    std::string input(std::istreambuf_iterator<char>(file), {});
    EXPECT_TRUE(IsRecordOrRefused(input)) << entry.path();
    ++inputs;
  }
  EXPECT_GT(inputs, 0);
}
