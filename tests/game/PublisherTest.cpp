// The game with a publisher behind it, and without one.
#include <gtest/gtest.h>

#include "game/sdk/AdsController.h"
#include "game/sdk/SdkProxyController.h"
#include "game/shell/Dialog.h"
#include "game/shell/Toast.h"
#include "tests/game/WholeGame.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/support/Person.h"

namespace {

using namespace Orvane::Utils;

class Publisher : public WholeGame {};

TEST_F(Publisher, StaysFromTheSplashOn) {
  TestPublisher::Join();
  Person person("Splash", 270, 480);
  person.Frame();
  auto* sdk = SdkProxyController::Instance();
  auto* ads = AdsController::Instance();
  ASSERT_TRUE(sdk && ads);
  ASSERT_TRUE(person.WaitUntil([] { return Shows("Splash/Play"); }));
  person.Wait(0.1);
  person.Tap(*World::Find("Splash/Play"));
  ASSERT_TRUE(person.WaitUntil([] { return Shows("Screens/DecorateRoomScreen") && !World::Find("Splash"); }));
  EXPECT_EQ(SdkProxyController::Instance(), sdk);
  EXPECT_EQ(AdsController::Instance(), ads);
  EXPECT_EQ(World::Count<SdkProxyController>() + World::Count<AdsController>(), 2);

  int paid = 0;
  AdsController::ShowRewardVideo([&](int) { ++paid; });
  person.Wait(1);
  EXPECT_EQ(paid, 1);
}

// A toast can be read whatever is on the screen, and everything below it can be tapped.
TEST_F(Publisher, AToastIsInFrontOfADialogAndInNobodysWay) {
  Person person("MainUI");
  person.Wait(0.5);
  Dialog::instance()->Show("Do you want to leave the game?", "Yes", "No", [](bool) {});
  person.Wait(0.5);
  Vector2 place = Person::PlaceOf(*World::Find("Toast/Look/Panel")) + Vector2(0, 30);
  auto seen = [&] {
    Picture screen = person.app().renderer().ReadScreen();
    return screen.At(static_cast<int>(place.x), screen.height - static_cast<int>(place.y));
  };
  auto before = seen();
  AdsController::ShowRewardVideo({});
  person.Wait(0.5);
  person.TakePicture("toast");
  EXPECT_NE(seen(), before);
  Element* touched = Element::At(place);
  EXPECT_TRUE(touched && touched->object().Path().starts_with("Dialogs/"));
  person.Wait(2);
  EXPECT_EQ(seen(), before);

  Toast::ShowMessage("A message that is much longer than all the others, so that it needs a second line");
  person.Wait(0.5);
  person.TakePicture("toast-long");
}

}  // namespace
