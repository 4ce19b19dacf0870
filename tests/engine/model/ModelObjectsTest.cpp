// Models as trees of objects, with the notes from their files. No screen is needed.
#include "engine/model/ModelObjects.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/model/Models.h"
#include "engine/scene/World.h"
#include "tests/engine/model/ModelFile.h"

namespace engine {
namespace {

struct Way {
  Vector3 offset{0};
  Vector3 axis{0};
  float speed = 3;
  std::vector<Ref<Shape>> hides;
  FIELDS(offset, axis, speed, hides)
};
struct Group {
  std::string group;
  std::vector<Way> ways;
  FIELDS(group, ways)
};

class ModelObjectsTest : public testing::Test {
 protected:
  ModelObjectsTest() {
    Log::Keep();
    RegisterModels();
  }
  ~ModelObjectsTest() override { Statics::Reset(); }

  // A pole that carries a flag and a light, with these notes on the flag.
  static Object* Make(const Json& notes) {
    ModelFile file = Tile();
    file.json["nodes"] = {{{"name", "light"}, {"mesh", 0}},
                          {{"name", "flag"}, {"translation", {1, 2, 3}}, {"extras", notes}},
                          {{"name", "pole"}, {"rotation", {0, 0.6, 0, 0.8}}, {"children", {1, 0}}}};
    file.json["scenes"][0]["nodes"] = {2};
    file.Save("pole");
    return MakeObjects(*LoadAsset<Model>("pole"), nullptr, {"offset"});
  }
};

TEST_F(ModelObjectsTest, AModelBecomesATreeInTheOrderOfItsFile) {
  Object* pole = Make({});
  ASSERT_EQ(pole->children().size(), 2u);
  EXPECT_EQ(pole->name, "pole");
  EXPECT_EQ(pole->children()[0]->Path(), "pole/flag");
  EXPECT_EQ(pole->children()[0]->transform().position, Vector3(-1, 2, 3)) << "mirrored, like the whole model";
  EXPECT_FLOAT_EQ(pole->transform().LocalRotation().y, -0.6f);
  auto* light = pole->children()[1]->Get<Shape>();
  ASSERT_TRUE(light && light->Mesh());
  EXPECT_EQ(Shape::All(), std::vector{light});

  Object* copy = light->object().Copy(pole);
  EXPECT_EQ(copy->Get<Shape>()->Mesh(), light->Mesh());
}

TEST_F(ModelObjectsTest, NotesAreLaidOverTheRecordsThatKnowThem) {
  Object* pole = Make({{"offset", {1, 2, 3}},
                       {"group", "Flags"},
                       {"hides", {"light"}},
                       {"ways", {{{"offset", {4, 5, 6}}, {"axis", {1, 0, 0}}}}}});
  Way way{.axis = {0, 1, 0}};
  Group group;
  auto* notes = pole->children()[0]->Get<Notes>();
  notes->LayOver(way, group);
  EXPECT_EQ(way.offset, Vector3(-1, 2, 3)) << "a place is mirrored, too";
  EXPECT_EQ(way.axis, Vector3(0, 1, 0)) << "there was no note for it";
  EXPECT_EQ(way.speed, 3);
  ASSERT_EQ(way.hides.size(), 1u);
  EXPECT_EQ(&way.hides[0]->object(), pole->children()[1]);
  EXPECT_EQ(group.group, "Flags");
  ASSERT_EQ(group.ways.size(), 1u);
  EXPECT_EQ(group.ways[0].offset, Vector3(-4, 5, 6));
  EXPECT_EQ(group.ways[0].axis, Vector3(1, 0, 0));
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);

  notes->LayOver(way);
  EXPECT_TRUE(Log::Has("pole/flag: group: there is no such field"));
}

TEST_F(ModelObjectsTest, ANameThatNothingHasIsTold) {
  Way way;
  Make({{"hides", {"lamp"}}})->children()[0]->Get<Notes>()->LayOver(way);
  EXPECT_TRUE(Log::Has("there is no object \"lamp\""));
}

}  // namespace
}  // namespace engine
