// The real game server without a socket, and everything that can go wrong on the way to it. A test that steps
// the clock holds a server, and runs WebRequest::Receive each frame:
//
//   TestServer server;
//   server.wayBack = 20;  // seconds
//   server.fate = [](const std::string& path) { return TestServer::AnswerLost; };
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/net/WebRequest.h"
#include "game/server/QvServerConstants.h"
#include "server/core/GameServer.h"

class TestServer : public engine::WebRequest::FarEnd, public GameServer::Accounts {
 public:
  enum Fate { Arrives, Refused, RequestLost, AnswerLost };  // lost requests are never answered

  GameServer core{{"public", "private"}, *this};
  std::map<std::string, std::string> accounts;  // one snapshot each
  std::vector<std::string> asked;               // the paths, without their parameters

  bool hasNetwork = true;
  double wayThere = 0, wayBack = 0;  // seconds, for requests from now on
  std::function<Fate(const std::string& path)> fate = [](const std::string&) { return Arrives; };

  // Makes this server the one that the running game asks.
  TestServer() { Join(); }
  ~TestServer() override { engine::WebRequest::Use(nullptr); }

  void Join() {  // to be called again after the statics were reset
    engine::WebRequest::Use(this);
    QvServerConstants& constants = *QvServerConstants::instance();
    constants.urlBase = "http://game.test/";
    constants.publicKey = "public";
    constants.privateKey = "private";
  }

  void Ask(const engine::WebRequest::Order& order, engine::Callback<engine::WebReply> answer) override {
    const std::string address = order.address.substr(order.address.find('/', 8));  // behind "http://"
    const std::string path = address.substr(1, address.find('?') - 1);
    asked.push_back(path);
    const Fate what = fate(path);
    if (what == RequestLost) return;
    if (what == Refused) return Later(wayThere, [=] { answer({"status 503", "busy"}); });
    Later(wayThere, [=, this, body = order.body.value_or("")] {
      const GameServer::Answer said = core.Ask(address, body);
      if (what == AnswerLost) return;
      const std::string error = said.status == 200 ? "" : engine::Concat("status ", said.status);
      Later(wayBack, [=] { answer({error, said.body}); });
    });
  }

  void OnFrame() override {
    for (size_t i = 0; i < coming_.size();) {  // a delivery may add more
      if (coming_[i].first > engine::Clock::RealTime()) {
        ++i;
        continue;
      }
      const auto what = std::move(coming_[i].second);
      coming_.erase(coming_.begin() + static_cast<ptrdiff_t>(i));
      what();
    }
  }
  bool HasNetwork() override { return hasNetwork; }

  std::optional<std::string> Read(const std::string& name) override {
    const auto found = accounts.find(name);
    return found == accounts.end() ? std::nullopt : std::optional(found->second);
  }
  bool Write(const std::string& name, const std::string& bytes) override {
    accounts[name] = bytes;
    return true;
  }

 private:
  std::vector<std::pair<double, std::function<void()>>> coming_;

  void Later(double seconds, std::function<void()> what) {
    if (seconds <= 0) return what();
    coming_.emplace_back(engine::Clock::RealTime() + seconds, std::move(what));
  }
};
