// Payments of a program that is killed again and again. The game is told of each payment exactly once, at
// once or after a later start.
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Preferences.h"
#include "game/sdk/SdkProxyController.h"
#include "tests/game/sdk/desktop/PublisherProgram.h"
#include "tests/support/KilledProgram.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Orvane::Api::SdkProxy;
using Orvane::Desktop::PublisherPanel;

constexpr int payments = 20;

// Makes one payment after the other, and repeats each until it has succeeded. The note that a payment came is
// saved together with the end of its record.
TEST(KilledPayment, DISABLED_Pays) {
  Log::Keep();
  PreparePublisherProgram(KilledProgram::Folder());
  App app({.scene = "Test", .screen = App::Screen::None, .width = 540, .height = 960});
  auto frame = [&] {
    app.Frame();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  };
  while (!Orvane::OrvaneClientFactory::IsThere()) frame();

  bool answered = false;
  SdkProxy::Instance().OnPaySuccess.Add([&](auto&) {
    std::string came = Concat("came", Preferences::GetInt("asked"));
    Preferences::SetInt(came, Preferences::GetInt(came) + 1);
    Preferences::SetInt("next", Preferences::GetInt("next") + 1);
    answered = true;
  });
  SdkProxy::Instance().OnPayCanceled.Add([&](auto&) { answered = true; });
  KilledProgram::Begin();
  if (Preferences::Has("payId")) {
    SdkProxy::Instance().CheckPay(Preferences::GetInt("payId"));
    while (!answered) frame();
  }
  while (Preferences::GetInt("next") < payments) {
    int payment = Preferences::GetInt("next");
    Preferences::SetInt("asked", payment);
    answered = false;
    SdkProxy::Instance().Pay(payment % 3 + 1, "", 0);
    while (!answered) {
      frame();
      if (auto* panel = World::Find<PublisherPanel>()) panel->Accept("pay");
    }
  }
}

TEST(KilledPayment, ComesOnce) {
  TemporaryFolder folder;
  int kills = KilledProgram::Run("KilledPayment.DISABLED_Pays", folder.path, 60, 10);
  RecordProperty("kills", kills);
  EXPECT_GT(kills, 0);
  Files::UseFolder(folder.path);
  for (int i = 0; i < payments; ++i) EXPECT_EQ(Preferences::GetInt(Concat("came", i)), 1) << i;
  EXPECT_FALSE(Preferences::Has("payId"));
  Statics::Reset();
}

}  // namespace
