// Models that are read from files, and how their figures move. No screen is needed.
#include "engine/model/Model.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/model/Figure.h"
#include "engine/model/Models.h"
#include "engine/scene/World.h"
#include "tests/engine/model/ModelFile.h"

namespace engine {
namespace {

class ModelTest : public testing::Test {
 protected:
  SteppedClock clock;

  ModelTest() {
    Log::Keep();
    RegisterModels();
    Clock::Use(&clock);
  }
  ~ModelTest() override { Statics::Reset(); }

  static Figure* Stand() {
    Flag().Save("flag");
    auto* figure = World::Create("Figure")->Add<Figure>();
    figure->Show(LoadAsset<Model>("flag"));
    return figure;
  }
  void Pass(float seconds) {
    clock.seconds += seconds;
    Clock::BeginFrame();
    World::RunFrame();
  }
  static void ExpectNear(Vector3 place, Vector3 wanted) {
    EXPECT_LT(glm::distance(place, wanted), 1e-4f) << place.x << ' ' << place.y << ' ' << place.z;
  }
  static Vector3 Tip(const Figure& figure) { return Vector3(figure.ToWorld("flag") * Vector4(-1, 0, 0, 1)); }
};

TEST_F(ModelTest, AFileIsMirroredAndItsNodesComeAfterTheirParents) {
  Flag().Save("flag");
  const auto model = Model::FromFile("flag");
  const int flag = model->FindNode("flag"), pole = model->FindNode("pole");
  ASSERT_TRUE(flag > pole && pole >= 0);
  EXPECT_EQ(model->nodes[static_cast<size_t>(flag)].parent, pole);
  EXPECT_EQ(model->nodes[static_cast<size_t>(flag)].extras, R"({"offset":[0,1,0]})");
  ExpectNear(model->nodes[static_cast<size_t>(flag)].rest.place, {-1, 0, 0});
  ExpectNear(model->meshes[0].solid.vertices[1].position, {-2, 0, 0});
  const Model::Move* rise = model->FindMove("Rise");
  EXPECT_EQ(rise->speed, 0.5f);
  EXPECT_EQ(rise->leap, Vector2(0.25f, 0.75f));
  EXPECT_EQ(model->FindMove("Fall"), nullptr);
  EXPECT_EQ(Model::FromFile("nothing"), nullptr);
}

TEST_F(ModelTest, ContentHasNoDamagedModel) {
  const auto files = Content::List("models", ".glb");
  EXPECT_FALSE(files.empty());
  for (const std::string& file : files) {
    const std::string name = std::filesystem::path(file).stem();
    EXPECT_FALSE(Model::FromFile(name)->meshes.empty()) << file;
  }
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

// Whatever a damaged file claims, nothing is read beyond its data, and no other file is opened.
TEST_F(ModelTest, ADamagedFileIsToldAndEmpty) {
  const std::string whole = Flag().Text();
  std::vector<std::pair<std::string, std::string>> files{{"nothing in it", ""},
                                                         {"half of it", whole.substr(0, whole.size() / 2)}};
  const auto damaged = [&](const char* path, const Json& value) {
    ModelFile file = Flag();
    file.json[Json::json_pointer(path)] = value;
    files.emplace_back(path, file.Text());
  };
  damaged("/accessors/0/count", 4);
  damaged("/accessors/0/count", 4'000'000'000'000'000'000);
  damaged("/accessors/0/byteOffset", 4);
  damaged("/accessors/0/bufferView", 99);
  damaged("/accessors/0/type", "VEC2");
  damaged("/bufferViews/0/byteOffset", 4'000'000'000);
  damaged("/bufferViews/0/buffer", 1);
  damaged("/accessors/4/bufferView", 3);  // corners that the triangle does not have
  damaged("/accessors/4/componentType", 5126);
  damaged("/meshes/0/primitives/0/material", 3);
  damaged("/skins/0/joints", {2});
  damaged("/skins/0/joints", {2, 17});
  damaged("/nodes/0/mesh", 5);
  damaged("/nodes/0/skin", 5);
  damaged("/nodes/1/children", {2});  // in a circle
  damaged("/nodes/0/children", {1});  // a child of two others
  damaged("/animations/0/channels/0/target/node", 9);
  damaged("/animations/0/samplers/0/input", 0);
  damaged("/buffers", {{{"byteLength", 100}, {"uri", "mia.glb"}}});
  damaged("/buffers/0/byteLength", 0);  // the library throws
  const std::string note(99'998, 'x');
  damaged("/asset/extras", note);
  std::string& deep = files.back().second;
  deep.replace(deep.find(note) - 1, note.size() + 2, std::string(50'000, '[') + std::string(50'000, ']'));
  ModelFile file = Flag();
  const int corners = file.Add<uint16_t>({0, 1, 65535}, "SCALAR", 1);
  file.json["accessors"][corners]["componentType"] = 5122;  // -1, as such a file counts
  file.json["meshes"][0]["primitives"][0]["indices"] = corners;
  files.emplace_back("a corner below the first", file.Text());
  for (auto& [what, text] : files) {
    Log::Forget();
    Content::AddFile("models/damaged.glb", text);
    const auto model = Model::FromFile("damaged");
    EXPECT_TRUE(model && model->nodes.empty()) << what;
    EXPECT_TRUE(Log::Has("models/damaged.glb: ")) << what;
  }
}

TEST_F(ModelTest, AMoveRepeatsOrStaysAsItEnds) {
  Figure& figure = *Stand();
  figure.blending = 0;
  figure.Play("Rise");
  Pass(0.05f);
  ExpectNear(Vector3(figure.ToWorld("pole")[3]), {0, 0.1f, 0});
  for (int i = 0; i < 10; ++i) Pass(0.1f);
  ExpectNear(Vector3(figure.ToWorld("pole")[3]), {0, 0.1f, 0});
  figure.Play("Rise", false);
  for (int i = 0; i < 11; ++i) Pass(0.1f);
  ExpectNear(Vector3(figure.ToWorld("pole")[3]), {0, 2, 0});
  const uint32_t before = figure.version();
  Pass(0.1f);
  EXPECT_EQ(figure.version(), before) << "nothing moves any more";
}

// The figure never jumps, however often its move changes.
TEST_F(ModelTest, AMoveIsBlendedOverFromHowTheFigureStood) {
  Figure& figure = *Stand();
  figure.Play("Rise", false);
  for (int i = 0; i < 12; ++i) Pass(0.1f);
  float height = figure.ToWorld("pole")[3].y;
  EXPECT_FLOAT_EQ(height, 2);
  figure.Play("Turn");
  for (int i = 0; i < 30; ++i) {
    if (i == 4) figure.Play("Rise", false);
    if (i == 8) figure.Play("");
    Pass(0.01f);
    const float now = figure.ToWorld("pole")[3].y;
    EXPECT_NEAR(now, height, 0.16f) << i;
    height = now;
  }
  EXPECT_FLOAT_EQ(height, 0);
}

TEST_F(ModelTest, WhatIsPlayedOverAMoveLeavesTheRestToIt) {
  Figure& figure = *Stand();
  figure.blending = 0;
  figure.Play("Rise", false);
  figure.PlayOver("Turn");
  for (int i = 0; i < 5; ++i) Pass(0.1f);
  ExpectNear(Vector3(figure.ToWorld("pole")[3]), {0, 1, 0});
  const float part = std::sqrt(0.5f);  // by 45 degrees, to the figure's left
  ExpectNear(Tip(figure), Vector3(-1 - part, 1, -part));
  figure.PlayOver("");
  Pass(0.1f);
  ExpectNear(Tip(figure), {-2, 1.2f, 0});
}

TEST_F(ModelTest, ANodeIsTurnedBeyondItsPose) {
  Figure& figure = *Stand();
  figure.transform().SetLocalPosition({5, 0, 0});
  figure.Turn("flag", FromEuler({0, 0, 90}));
  figure.Turn("nose", FromEuler({0, 0, 90}));
  ExpectNear(Tip(figure), {4, -1, 0});
  figure.Play("Rise", false);
  for (int i = 0; i < 12; ++i) Pass(0.1f);
  ExpectNear(Tip(figure), {4, 1, 0});
  figure.Turn("flag", Quaternion(1, 0, 0, 0));
  ExpectNear(Tip(figure), {3, 2, 0});
}

}  // namespace
}  // namespace engine
