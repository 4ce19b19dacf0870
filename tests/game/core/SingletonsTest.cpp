#include "game/core/Singletons.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"

namespace {

int inits = 0;

class Service : public BehaviourSingletonInit<Service> {
 public:
  bool foundItself = false;

  void Init() override {
    ++inits;
    foundItself = instance() == this;
  }
};

class Table : public AssetSingleton<Table> {
 public:
  int rows = 0;
  bool updated = false;

  void UpdateData() override { updated = true; }
  FIELDS(rows)
};

class Plain : public SingletonInit<Plain> {
 public:
  Plain* seen = nullptr;
  void Init() override { seen = instance(); }
};

class Singletons : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    inits = 0;
  }
  void TearDown() override { Statics::Reset(); }
};

TEST_F(Singletons, AServiceThatIsNowhereIsMadeOnceAndOutlivesScenes) {
  Content::AddFile("scenes/Next.json", R"({"objects": []})");
  Service* service = Service::instance();
  ASSERT_TRUE(service);
  EXPECT_TRUE(service->foundItself);
  EXPECT_TRUE(
      Log::Has("[Singleton] An instance of Service is needed in the scene, so 'Service' was created with "
               "DontDestroyOnLoad."));
  World::LoadNow("Next");
  EXPECT_EQ(Service::instance(), service);
  EXPECT_EQ(inits, 1);
}

TEST_F(Singletons, AServiceInTheSceneIsUsedAsItIs) {
  auto* first = World::Create("Here")->Add<Service>();
  EXPECT_EQ(Service::instance(), first);
  EXPECT_EQ(inits, 0);
  EXPECT_TRUE(Log::Has("[Singleton] Using instance already created: Here"));
}

TEST_F(Singletons, TwoInTheSceneAreAnErrorOnce) {
  auto* first = World::Create("A")->Add<Service>();
  World::Create("B")->Add<Service>();
  EXPECT_EQ(Service::instance(), first);
  EXPECT_EQ(Service::instance(), first);
  EXPECT_EQ(Log::Count(Log::Level::Error), 1);
  EXPECT_EQ(inits, 0);

  World::Find("B")->Destroy();
  EXPECT_EQ(Service::instance(), first) << "destroying the second instance has no effect";
  World::Find("A")->Destroy();
  EXPECT_EQ(Service::instance(), nullptr);
  EXPECT_TRUE(Log::Has("Instance 'Service' already destroyed on application quit. Won't create again"));
}

TEST_F(Singletons, NothingIsMadeWhileContentIsOpenForAuthoring) {
  World::SetAuthoring(true);
  EXPECT_EQ(Service::instance(), nullptr);
  EXPECT_EQ(Log::Lines().size(), 0u);
}

TEST_F(Singletons, AnAssetIsLoadedByItsTypesNameAndTriedOnce) {
  EXPECT_EQ(Table::instance(), nullptr);
  Register<Table>();
  Content::AddFile("assets/Table.json", R"({"type": "Table", "rows": 3})");
  EXPECT_EQ(Table::instance(), nullptr);
  EXPECT_EQ(Log::Lines(), (std::vector<Log::Line>{{Log::Level::Info, "Loading singleton from Table"}}));

  Statics::Reset();
  Log::Keep();
  Content::AddFile("assets/Table.json", R"({"type": "Table", "rows": 3})");
  ASSERT_TRUE(Table::instance());
  EXPECT_EQ(Table::instance()->rows, 3);
  EXPECT_TRUE(Table::instance()->updated);
  Assets::Destroy(Table::instance());
  EXPECT_EQ(Table::instance(), nullptr) << "a destroyed asset is not loaded again";
}

TEST_F(Singletons, APlainOneGetsItselfWhileItStarts) {
  EXPECT_EQ(Plain::instance()->seen, Plain::instance());
}

}  // namespace
