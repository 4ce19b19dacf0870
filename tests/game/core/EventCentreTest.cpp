#include <gtest/gtest.h>

#include <stdexcept>

#include "game/core/QvNotificationCenter.h"

namespace {

struct Rain : Event {};
struct Storm : Rain {};

struct Listener {
  std::string heard;

  void Word(const std::string& word) { heard += word; }
  void Weather(Event&) { heard += "w"; }
  void Broken(Event&) { throw std::runtime_error("no"); }
};

class EventCentre : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    center = QvNotificationCenter::instance();
    Log::Forget();
  }
  void TearDown() override { Statics::Reset(); }

  QvNotificationCenter* center = nullptr;
  Listener a, b;
};

TEST_F(EventCentre, BroadcastsAWordToAllWhoListenedWhenItBegan) {
  center->onMessage.Add({&a, &Listener::Word});
  center->onMessage.Add([&](const std::string&) { center->onMessage.Add({&b, &Listener::Word}); });
  center->Broadcast("x");
  EXPECT_EQ(Log::Lines().front().text, "QvNotificationCenter.Broadcast('x')");
  EXPECT_EQ(a.heard + "/" + b.heard, "x/");
  center->onMessage.Remove({&a, &Listener::Word});
  center->Broadcast("y");
  EXPECT_EQ(a.heard + "/" + b.heard, "x/y");
}

TEST_F(EventCentre, AnEventGoesToListenersOfExactlyItsType) {
  EventDispatcher own;
  center->AddEventDispatcher(&own);
  center->defaultEventDispatcher()->AssignListener(typeid(Rain), {&a, &Listener::Broken});
  center->defaultEventDispatcher()->AssignListener(typeid(Rain), {&a, &Listener::Weather});
  center->defaultEventDispatcher()->AssignListener(typeid(Rain), {&a, &Listener::Weather});
  own.AssignListener(typeid(Rain), {&b, &Listener::Weather});

  Rain rain;
  Storm storm;
  center->BroadcastEvent(rain);
  center->BroadcastEvent(storm);
  EXPECT_EQ(a.heard, "w") << "one registration for each listener, type and dispatcher";
  EXPECT_EQ(b.heard, "w");
  EXPECT_TRUE(Log::Has("ERROR IN DELEGATE"));

  center->RemoveEventDispatcher(&own);
  center->BroadcastEvent(rain);
  EXPECT_EQ(b.heard, "w");
}

}  // namespace
