// The caches of the server's answers, in memory and in a file.
#include "engine/store/Preferences.h"
#include "game/server/QvRequestCache.h"
#include "game/server/QvRequestFileCache.h"
#include "tests/game/server/ServerTest.h"

namespace {

constexpr int64_t minute = 60 * Ticks::perSecond;

class Caches : public ServerTest {
 protected:
  static QvRequestCache& memory() { return *QvRequestCache::instance(); }
  static QvRequestFileCache& file() { return *QvRequestFileCache::instance(); }

  static std::string InMemory(const std::string& key) {
    return memory().Get<std::string>(key).value_or("none");
  }
  static std::string InFile(const std::string& key) { return file().Get(key).value_or("none"); }
};

TEST_F(Caches, KeepAnswersForTheirTime) {
  for (const char* answer : {"old", "", "new"}) {
    memory().Put("a", std::string(answer), 10 * minute);
    file().Put("a", answer, 10 * minute);
  }
  EXPECT_EQ(file().Count(), 1u);
  clock.seconds = 599;
  EXPECT_EQ(InMemory("a") + InFile("a"), "newnew");
  clock.seconds = 600;
  EXPECT_EQ(InMemory("a"), "new");
  EXPECT_EQ(InFile("a"), "none") << "in the file, an answer has expired at that very moment";
  clock.seconds = 601;
  EXPECT_EQ(InMemory("a"), "none");
  EXPECT_EQ(memory().cache.size() + file().Count(), 0u) << "expired entries are removed";

  memory().Put("a", std::string("text"), minute);
  EXPECT_FALSE(memory().Get<int>("a"));
  EXPECT_EQ(InMemory("a"), "text") << "asking for another type removes nothing";
  memory().Put("a", {}, minute);
  EXPECT_EQ(InMemory("a"), "text");
}

TEST_F(Caches, TheFileOutlivesTheProgram) {
  file().Put("empty", "", minute);
  file().Put("bytes", std::string("\0\xff", 2), minute);
  file().Put("damaged", "", minute);
  file().GetRequest("damaged")->bytesString = "no Base64!";
  file().Save();
  Statics::NextProgram();
  EXPECT_EQ(InFile("empty"), "");
  EXPECT_EQ(InFile("bytes"), std::string("\0\xff", 2));
  EXPECT_EQ(InFile("damaged"), "none");
  EXPECT_EQ(file().Count(), 2u);

  file().Clear();
  EXPECT_EQ(Files::Read(file().filename), "");
  Files::Write(file().filename, "no list");
  Preferences::Delete(file().filename);
  Statics::NextProgram();
  EXPECT_EQ(file().Count(), 0u);
}

}  // namespace
