#include "game/spare/GeometryConnector.h"

#include "tests/engine/ui/UiTest.h"

namespace {

class Connector : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    Register<GeometryConnectorSettings>();
    Load(R"({"name": "Scene", "GeometryConnectorSettings": {"links": [
               {"name": "rooms", "linkRoot": "Rooms"},
               {"name": "moved", "linkRoot": "Rooms", "positionRelativeToRoot": true, "offset": [0, 0, 5]},
               {"name": "gone"}]},
             "children": [{"name": "Wants"}]},
            {"name": "Rooms", "position": [100, 0, 0], "children": [
               {"name": "hall", "children": [{"name": "lamp", "active": false, "position": [1, 2, 3], "scale": [2, 2, 2],
                                              "children": [{"name": "bulb"}]}]},
               {"name": "lamp", "children": [{"name": "lamp"}, {"name": "chain"}]}]})");
    settings = &Get<GeometryConnectorSettings>("Scene");
  }

  GeometryConnectorSettings* settings = nullptr;
};

TEST_F(Connector, FindsByWholePathOrByNameDepthFirst) {
  struct {
    const char *path, *found, *says;
  } cases[] = {{"[rooms]/hall/lamp", "Rooms/hall/lamp", ""},
               {"[rooms]/lamp", "Rooms/lamp", ""},
               {"[rooms]lamp", "Rooms/hall/lamp", ""},
               {"[rooms]chain", "Rooms/lamp/chain", ""},
               {"[rooms]", "Rooms", ""},
               {"[rooms]/", "Rooms", ""},
               {"[rooms]/hall/bulb", "", "Missing Path [rooms]/hall/bulb"},
               {"[cellar]lamp", "", "Missing Link cellar"},
               {"[gone]lamp", "", "Missing Path [gone]lamp"},
               {"rooms/lamp", "", ""},
               {"[rooms]lamp]", "", ""},
               {"]lamp", "", ""},
               {"", "", ""}};
  for (auto& c : cases) {
    Log::Forget();
    Object* found = settings->GetSceneObject(c.path);
    EXPECT_EQ(found ? found->Path() : "", c.found) << c.path;
    EXPECT_EQ(Log::Lines().empty() ? "" : Log::Lines()[0].text, c.says) << c.path;
  }
}

TEST_F(Connector, ASearchForAllDoesNotLookBelowWhatItFound) {
  GeometryConnectorSettings::Output output;
  settings->FindPath({World::Find("Rooms"), "", "lamp", false}, output);
  ASSERT_EQ(output.found.size(), 2u);
  EXPECT_EQ(output.found[0].name, "/hall/lamp");
  EXPECT_EQ(output.found[1].name, "/lamp");
}

TEST_F(Connector, CopiesStandWhereTheirOriginalStandsOrAsInItsRoot) {
  Object* wants = World::Find("Scene/Wants");
  auto* connector = wants->Add<GeometryConnector>();
  EXPECT_EQ(connector->FindSettings(), settings);
  Object* copy = settings->InstantiateSceneObject("[rooms]lamp", &wants->transform());
  EXPECT_EQ(copy->Path(), "Scene/Wants/lamp");
  EXPECT_TRUE(copy->active());
  EXPECT_TRUE(copy->Find("bulb"));
  EXPECT_EQ(copy->transform().Position(), Vector3(101, 2, 3));
  EXPECT_EQ(copy->transform().scale, Vector3(2));
  Object* moved = settings->InstantiateSceneObject("[moved]lamp", nullptr);
  EXPECT_EQ(moved->transform().Position(), Vector3(1, 2, 8));

  connector->AddLoaded("[rooms]lamp", &copy->transform());
  connector->AddLoaded("[moved]lamp", &moved->transform());
  moved->Destroy();
  connector->ClearLoaded();
  EXPECT_EQ(wants->children().size(), 0u);
  EXPECT_EQ(connector->loaded.size(), 0u);
  settings->HideAllLinks();
  EXPECT_FALSE(World::Find("Rooms")->activeSelf());
}

}  // namespace
