// Requests that the server refuses.
#include "game/server/UrlBuilder.h"
#include "tests/game/server/ServerTest.h"

namespace {

class Refusals : public ServerTest {
 protected:
  static constexpr const char* account = "0123456789abcdef0123456789abcdef";

  std::string Nonce() { return server->core.Ask("/client/nonce?timestamp=1", "").body; }

  std::string Signed(const std::string& path, const std::vector<std::string>& parameters,
                     const std::string& body = "") {
    UrlBuilder url("http://game.test/");
    url.addPath(path).addData(body);
    for (size_t i = 0; i < parameters.size(); i += 2) url.addParams(parameters[i], parameters[i + 1]);
    return url.SignAndToString("public", "private").substr(16);
  }
};

TEST_F(Refusals, OfWhatTheGameDidNotSign) {
  const std::string good = Signed("users/getId", {"installId", "me"});
  EXPECT_EQ(server->core.Ask(good, "").status, 200);
  std::string other = good;
  other[other.find("me&")] = 'w';
  for (const std::string& wrong :
       {other, good.substr(0, good.rfind('&')), std::string("/users/getId"), std::string("/users/getId?&&="),
        std::string("/users/getId?ap=public&sig=%2"), std::string()})
    EXPECT_EQ(server->core.Ask(wrong, "").status, 403) << wrong;
  EXPECT_EQ(server->core.Ask(good, "more").status, 403);
  clock.seconds = 1e9;
  EXPECT_EQ(server->core.Ask(good, "").status, 200) << "the player's clock may be wrong";
}

TEST_F(Refusals, OfNamesThatAreNone) {
  EXPECT_EQ(server->core.Ask(Signed("users/getId", {"fbIdForApp", " "}), "").status, 400);
}

TEST_F(Refusals, OfNoncesThatAreUsedOrOld) {
  const std::string nonce = Nonce(), old = Nonce();
  auto get = [&](const std::string& nonce) {
    return server->core.Ask(Signed("cs/get", {"pid", account, "nonce", nonce}), "").status;
  };
  EXPECT_EQ(get(nonce), 200);
  EXPECT_EQ(get(nonce), 403);
  clock.seconds += 3600;
  EXPECT_EQ(get(old), 403);
  EXPECT_EQ(get("mine"), 403);
}

TEST_F(Refusals, OfWhatCantBeStored) {
  struct Case {
    std::string pid, id, guid, body;
    int status;
  };
  for (const auto& [pid, id, guid, body, status] :
       {Case{"../../preferences", "0", "a", "", 400}, Case{"", "0", "a", "", 400},
        Case{account, "", "a", "", 400}, Case{account, "-1", "a", "", 400}, Case{account, "0", "", "", 400},
        Case{account, "0", "a", "<html>", 400}, Case{account, "0", "a", "CA==", 400},
        Case{account, "0", "a", "", 200}}) {
    const std::vector<std::string> all = {"pid",        pid, "nonce",        Nonce(),
                                          "snapshotId", id,  "snapshotGUID", guid};
    EXPECT_EQ(server->core.Ask(Signed("cs/update", all, body), body).status, status)
        << pid << id << guid << body;
    EXPECT_EQ(server->accounts.size(), status == 200 ? 1u : 0u);
  }
}

}  // namespace
