#include "engine/net/ContentPack.h"

#include <fstream>

#include "engine/base/Content.h"
#include "engine/base/Text.h"
#include "engine/net/Sha256.h"
#include "tests/engine/net/NetTest.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

std::string Packed(const std::string& files) {
  return Concat("domivo pack 1\n", Sha256(files), "\n", files);
}

class Packs : public NetTest {
 protected:
  void SetUp() override {
    NetTest::SetUp();
    Files::UseFolder(folder.path + "/kept");
  }

  void Offer(const std::string& pack) { std::ofstream(folder.path + "/attic.pack") << pack; }

  ContentPack Fetch() {
    ContentPack pack(Concat("file://", folder.path, "/attic.pack"), "pictures/attic/");
    EXPECT_TRUE(FramesUntil([&] { return pack.done(); }));
    return pack;
  }

  static std::string Read(const char* name) { return Content::Read(name).value_or("nothing"); }

  TemporaryFolder folder;
};

TEST_F(Packs, BringFilesAndTakeThemAlong) {
  TemporaryFolder own;
  std::filesystem::create_directories(own.path + "/pictures/attic");
  std::ofstream(own.path + "/pictures/attic/card.txt") << "own";
  Content::AddFolder(own.path);
  Offer(Packed("3 a.txt\n0 empty.txt\n4 card.txt\n\nonetwo!"));
  {
    const ContentPack pack = Fetch();
    EXPECT_FALSE(pack.failed());
    EXPECT_EQ(Read("pictures/attic/a.txt"), "one");
    EXPECT_EQ(Read("pictures/attic/empty.txt"), "");
    EXPECT_EQ(Read("pictures/attic/card.txt"), "own") << "the game's own files come first";
    EXPECT_EQ(Content::List("pictures/attic", ".txt").size(), 3u);
    EXPECT_EQ(Content::ReadPath(Content::PathOf("pictures/attic/a.txt"), 2), "on");
  }
  EXPECT_EQ(Read("pictures/attic/a.txt"), "nothing");
  EXPECT_EQ(Content::PathOf("pictures/attic/a.txt"), "");
}

TEST_F(Packs, ThatAreNotWholeAreNotThereAndAreFetchedAgain) {
  const std::string whole = Packed("3 a.txt\n\none");
  std::string many;
  for (int i = 0; i < 10'000; ++i) many += Concat("0 ", i, "\n");
  std::string changed = whole;
  changed.back() = 'f';
  for (const std::string& wrong :
       {std::string(), std::string("<html>Please sign in</html>"), whole.substr(0, whole.size() - 1), changed,
        Packed("3 ../walls/a.txt\n\none"), Packed("3 /a.txt\n\none"), Packed("4 a.txt\n\none"),
        Packed("2 a.txt\n\none"), Packed("18446744073709551615 a.txt\n4 b.txt\n\none"),
        Packed("99999999999999999999 a.txt\n\none"), Packed("-1 a.txt\n\none"), Packed("3a.txt\n\none"),
        Packed("3 a.txt"), Packed(many + "\n")}) {
    Offer(wrong);
    EXPECT_TRUE(Fetch().failed()) << wrong;
    EXPECT_EQ(Content::List("pictures/attic", ""), std::vector<std::string>{}) << wrong;
  }
  const ContentPack failed = Fetch();  // stays in use while the next one is fetched
  Offer(whole);
  EXPECT_FALSE(Fetch().failed());
}

TEST_F(Packs, AreFetchedOnce) {
  Offer(Packed("3 a.txt\n\none"));
  EXPECT_FALSE(Fetch().failed());
  Offer(Packed("3 a.txt\n\ntwo"));
  auto now = [&] {
    const ContentPack pack = Fetch();
    return pack.failed() ? "failed" : Read("pictures/attic/a.txt");
  };
  EXPECT_EQ(now(), "one") << "from the disk";

  for (auto& entry : std::filesystem::directory_iterator(folder.path + "/kept"))
    std::filesystem::resize_file(entry.path(), 100);
  EXPECT_EQ(now(), "two") << "a damaged pack is downloaded again";

  Offer(Packed("5 a.txt\n\nthree"));
  Fetch().Forget();
  EXPECT_EQ(now(), "three");
}

}  // namespace
}  // namespace engine
