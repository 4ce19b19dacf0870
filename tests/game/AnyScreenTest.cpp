// Every screen and dialog can be opened by its name, for people who work on it.
#include "game/AnyScreen.h"

#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace {

using AnyScreens = WholeGame;

TEST_F(AnyScreens, OpenByTheirNameAndFindTheirTexts) {
  AnyScreen::MakeUpPlayer();
  Person person(AnyScreen::scene, 270, 480);
  EXPECT_THROW(AnyScreen::Open(person.app(), "Nowhere"), std::runtime_error);
  const auto screens = QvMatch3::NavigationManager::instance()->objectsList;
  for (auto& [screen, isScreen] : screens) {
    if (!isScreen) continue;
    SCOPED_TRACE(screen->name);
    AnyScreen::Open(person.app(), screen->name);
    EXPECT_TRUE(person.WaitUntil([&] { return screen->active(); }));
    person.Wait(1.5);
    person.TakePicture("screen-" + screen->name);
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    EXPECT_FALSE(Log::Has("not found ["));
    Log::Forget();

    auto* nav = QvMatch3::NavigationManager::instance();
    if (screen->name != "DecorateRoomScreen") nav->Remove(screen, true);
    while (TopScreen() != "DecorateRoomScreen") nav->Pop(true);  // and the stage below it
  }
  EXPECT_GT(screens.size(), 20u);
}

}  // namespace
