// A room that is not installed with the game, and must be downloaded.
#include <fstream>

#include "engine/net/WebRequest.h"
#include "game/economy/Economy.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/rooms/screens/Rooms.h"
#include "tests/game/shell/ShellTest.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WebServer.h"

namespace {

class RoomFromAddress : public ShellTest {
 protected:
  void SetUp() override {
    ShellTest::SetUp();
    RegisterEconomy();
    RegisterRooms();
    Content::AddFile("rooms/cloud.json", *Content::Read("rooms/living.json"));
    rooms().roomsList.push_back({{.name = "cloud", .assetBundleURLAndroid = server.address + "cloud.pack"}});
    for (RoomsDB::Room* room : rooms().rooms()) room->roomAccessor()->SetIsPassed(true);
    RoomsBackend::instance()->SetSelectedRoomIndex(99);

    reply = Pack("content/pictures/rooms/living");
  }

  WebServer::Reply Pack(const std::string& pictures) {
    const std::string file = folder.path + "/cloud.pack";
    EXPECT_EQ(std::system(Concat("tools/pack ", pictures, " ", file).c_str()), 0);
    const std::string pack = *Content::ReadPath(file);
    return {Concat("HTTP/1.1 200 OK\r\nContent-Length: ", pack.size(), "\r\n\r\n", pack)};
  }

  static RoomsDB& rooms() { return *RoomsDB::instance(); }

  // Loads the room to its end, or until the progress has reached this value.
  std::shared_ptr<HomePlaces::Loading> Load(float until = 2) {
    auto loading = std::make_shared<HomePlaces::Loading>();
    Steps steps = rooms().LoadRoom(*rooms().ActiveRoom(), loading);
    for (int i = 0; i < 10'000 && steps.Advance(0.02f) && loading->progress < until; ++i) {
      World::BeginFrame();
      WebRequest::Receive();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return loading;
  }

  TemporaryFolder folder;
  WebServer::Reply reply;
  WebServer server{[this](const std::string&) { return reply; }};
};

TEST_F(RoomFromAddress, IsFetchedAndKept) {
  for (int visit = 0; visit < 2; ++visit) {
    EXPECT_FALSE(Load()->isError);
    DecoratingScene* cloud = rooms().ActiveRoom()->sceneBehaviour;
    ASSERT_TRUE(cloud);
    EXPECT_EQ(cloud->roomName(), "cloud");
    EXPECT_TRUE(cloud->GetBehaviour("sofa"));
    rooms().Unload();
    EXPECT_EQ(Content::PathOf("pictures/rooms/cloud/room.json"), "") << "its files leave with it";
  }
  EXPECT_EQ(server.requests, 1);
}

TEST_F(RoomFromAddress, LacksOnlyWhatIsDamagedUntilTheNextVisit) {
  const std::string pictures = folder.path + "/pictures";
  std::filesystem::copy("content/pictures/rooms/living", pictures);
  std::ofstream(pictures + "/sofa_0_shadow.webp") << "no shadow";
  const WebServer::Reply whole = std::exchange(reply, Pack(pictures));
  auto layers = [] {  // of the sofa's first look
    std::string seen;
    for (VisualSprite* layer :
         rooms().ActiveRoom()->sceneBehaviour->GetBehaviour("sofa")->variations[0]->sprites)
      seen += layer->spriteRenderer ? layer->visualSprite.spriteName + " " : "";
    return seen;
  };
  EXPECT_FALSE(Load()->isError);
  EXPECT_EQ(layers(), "sofa_0 ");
  reply = whole;
  rooms().Unload();
  EXPECT_FALSE(Load()->isError);
  EXPECT_EQ(layers(), "sofa_0_shadow sofa_0 ");
}

TEST_F(RoomFromAddress, CanBeTriedAgain) {
  const WebServer::Reply whole = std::exchange(reply, {"HTTP/1.1 503 Busy\r\n\r\n"});
  EXPECT_TRUE(Load()->isError);
  reply = {whole.text.substr(0, whole.text.size() / 2), true};
  const auto givenUp = Load(0.2f);
  EXPECT_FALSE(givenUp->isDone);
  EXPECT_LT(givenUp->progress, 0.5f);
  reply = whole;
  EXPECT_FALSE(Load()->isError);
  EXPECT_TRUE(rooms().ActiveRoom()->sceneBehaviour);
}

}  // namespace
