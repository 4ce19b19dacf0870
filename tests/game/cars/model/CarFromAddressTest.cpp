// A car that is not installed with the game, and must be downloaded.
#include "tests/game/cars/model/CarInGarage.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WebServer.h"

namespace {

TEST_F(CarInGarage, OneThatIsNotThereIsFetched) {
  TemporaryFolder folder;
  const std::string packing =
      Concat("mkdir ", folder.path, "/car && cp content/models/van.glb ", folder.path,
             "/car/boat.glb && tools/pack ", folder.path, "/car ", folder.path, "/pack");
  ASSERT_EQ(std::system(packing.c_str()), 0);
  const std::string pack = *Content::ReadPath(folder.path + "/pack");
  std::string answer = "HTTP/1.1 503 Busy\r\n\r\n";
  WebServer server{[&](const std::string&) { return WebServer::Reply{answer}; }};
  Content::AddFile("cars/boat.json", *Content::Read("cars/van.json"));
  CarsDB::instance()->carsList.push_back(
      {{.name = "boat", .assetBundleURLAndroid = server.address + "boat"}});

  EXPECT_FALSE(Load("boat"));
  answer = Concat("HTTP/1.1 200 OK\r\nContent-Length: ", pack.size(), "\r\n\r\n", pack);
  ASSERT_TRUE(Load("boat")) << "it can be tried again";
  EXPECT_EQ(car->parts.size(), 11u);
  ASSERT_TRUE(Load("van"));
  ASSERT_TRUE(Load("boat"));
  EXPECT_EQ(server.requests, 2);
}

}  // namespace
