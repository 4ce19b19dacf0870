// While a tool writes a content file, readers find either the old file or the new one.
#include "engine/base/Content.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

TEST(WrittenContent, IsReadAgainAndLeavesNothingBesideIt) {
  Statics::Reset();
  Log::Keep();
  const TemporaryFolder folder;
  std::filesystem::create_directory(folder.path + "/levels");
  Content::AddFolder(folder.path);
  for (const char* text : {"new", "newer"}) {
    EXPECT_TRUE(Content::Write("levels/a.json", text));
    EXPECT_EQ(Content::Read("levels/a.json"), text);
  }
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path + "/levels"), {}), 1);
  EXPECT_EQ(Log::Lines().size(), 0u);
  EXPECT_FALSE(Content::Write("nowhere/a.json", "text"));
  EXPECT_EQ(Log::Count(Log::Level::Error), 1);
  Statics::Reset();
}

}  // namespace
}  // namespace engine
