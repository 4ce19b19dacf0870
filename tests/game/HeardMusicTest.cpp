// The music of the whole game, as the sound device plays it. In this test the device is silent.
#include <AL/al.h>
#include <gtest/gtest.h>

#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/desktop/PublisherPanel.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace {

class HeardMusic : public WholeGame {
 protected:
  std::unique_ptr<Person> person;
  std::unique_ptr<AudioDevice> device;  // the audio device of a test's window is a dummy

  void SetUp() override {
    setenv("ALSOFT_DRIVERS", "null", 1);
    WholeGame::SetUp();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    Open();
  }
  void TearDown() override {
    Close();
    WholeGame::TearDown();
  }

  void Open() {
    person = std::make_unique<Person>("MainUI", 108, 192);
    device = std::make_unique<AudioDevice>();
    ASSERT_TRUE(person->WaitUntil([] { return TopScreen() == "DecorateRoomScreen"; }));
  }
  void Close() {
    device = nullptr;
    person = nullptr;
  }

  // Looks for a streaming source, since long sounds are passed to the device in parts.
  bool isHeard() {
    person->Wait(0.1);
    constexpr ALuint mostSources = 256;
    for (ALuint source = 1; source <= mostSources; ++source) {
      if (!alIsSource(source)) continue;
      ALint state = 0, type = 0;
      ALfloat gain = 0;
      alGetSourcei(source, AL_SOURCE_STATE, &state);
      alGetSourcei(source, AL_SOURCE_TYPE, &type);
      alGetSourcef(source, AL_GAIN, &gain);
      if (state == AL_PLAYING && type == AL_STREAMING && gain > 0) return true;
    }
    return false;
  }
};

TEST_F(HeardMusic, IsSilentDuringAVideoWhateverIsMinimisedMeanwhile) {
  EXPECT_TRUE(isHeard());
  Person::TellWindow(SDL_WINDOWEVENT_MINIMIZED);
  EXPECT_FALSE(isHeard());
  Person::TellWindow(SDL_WINDOWEVENT_RESTORED);
  EXPECT_TRUE(isHeard());

  auto& video = *World::Find("Publisher/Window/Video")->Get<Orvane::Desktop::PublisherPanel>();
  video.Show("", "", {});
  EXPECT_FALSE(isHeard());
  Person::TellWindow(SDL_WINDOWEVENT_MINIMIZED);
  EXPECT_FALSE(isHeard());
  Person::TellWindow(SDL_WINDOWEVENT_RESTORED);
  EXPECT_FALSE(isHeard());
  video.Close();
  EXPECT_TRUE(isHeard());
}

TEST_F(HeardMusic, StaysOffAfterARestart) {
  QvPlayerSettings::instance()->SetMusicOff(true);
  EXPECT_FALSE(isHeard());
  Close();
  Open();
  EXPECT_FALSE(isHeard());
  QvPlayerSettings::instance()->SetMusicOff(false);
  EXPECT_TRUE(isHeard());
}

}  // namespace
