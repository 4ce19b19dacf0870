// What the sound system would play, on a machine without sound.
#include <ranges>
#include <set>

#include "engine/audio/AudioSource.h"
#include "game/shell/QvSoundSystem.h"
#include "tests/game/shell/ShellTest.h"

namespace {

const char* scene = R"(
  {"name": "Nav", "QvMatch3.NavigationManager": {"objectsList": [{"object": "Sound", "isScreen": false}]}},
  {"name": "Sound",
   "QvSoundSystem": {
     "defaultMusic": "MainMenuMusic",
     "audioClipSourceTemplate": "Sound/Effect",
     "musics": [{"musicType": "MainMenuMusic", "source": "Sound/Menu"},
                {"musicType": "GameMusic", "source": "Sound/Game"},
                {"musicType": "NoMusic", "source": "Sound/Wind"}],
     "soundFxList": [
       {"clipType": "Flip", "clip": "effects/flip"},
       {"clipType": "GiftOpen", "clip": "effects/gift_open"},
       {"clipType": "ButtonFail"},
       {"clipType": "CharacterStep", "clip": "effects/flip", "varies": true,
        "variationList": [{"pitch": 1}, {"pitch": 2}, {"pitch": 3}]},
       {"clipType": "PlainMatch", "clip": "effects/flip", "variationList": [
         {"pitch": 1.1}, {"pitch": 1.2, "volume": 0}, {"clip": "effects/fly_in", "pitch": 1.3, "volume": 0.5}]}]},
   "children": [
     {"name": "Menu", "AudioSource": {}},
     {"name": "Game", "AudioSource": {}},
     {"name": "Wind", "AudioSource": {}},
     {"name": "Effect", "active": false, "AudioSource": {}}]})";

class Sounds : public ShellTest {
 protected:
  void SetUp() override {
    ShellTest::SetUp();
    Load(scene);
    Frame();
  }

  // The sources that were made for effects.
  static std::vector<AudioSource*> Made() {
    std::vector<AudioSource*> sources;
    auto& children = World::Find("Sound")->children();
    for (size_t i = 4; i < children.size(); ++i) sources.push_back(children[i]->Get<AudioSource>());
    return sources;
  }
  static int Playing() {
    auto made = Made();
    return static_cast<int>(std::ranges::count_if(made, &AudioSource::isPlaying));
  }
};

TEST_F(Sounds, AnEffectStartsOnceAFrame) {
  for (int i = 0; i < 5; ++i) QvSoundSystem::Play(SFXType::Flip);
  EXPECT_EQ(Playing(), 1);
  QvSoundSystem::Play(SFXType::GiftOpen);
  EXPECT_EQ(Playing(), 2) << "another one starts beside it";
  Frame();
  QvSoundSystem::Play(SFXType::Flip);
  EXPECT_EQ(Playing(), 3) << "over the first, which still plays";
}

TEST_F(Sounds, SourcesAreUsedAgainOnceTheyAreSilent) {
  for (int i = 0; i < 20; ++i) {
    QvSoundSystem::Play(SFXType::Flip);
    EXPECT_EQ(Playing(), 1);
    Frames(1.5f);
    EXPECT_EQ(Playing(), 0);
  }
  EXPECT_EQ(Made().size(), 1u);
}

TEST_F(Sounds, AVariationIsTheNearestThatThereIs) {
  struct {
    int index;
    const char* clip;  // null: nothing is heard
    float pitch, volume;
  } cases[] = {{-1, "effects/flip", 1.1f, 1},
               {0, "effects/flip", 1.1f, 1},
               {1, nullptr, 0, 0},
               {2, "effects/fly_in", 1.3f, 0.5f},
               {7, "effects/fly_in", 1.3f, 0.5f}};
  for (auto& c : cases) {
    QvSoundSystem::Play({SFXType::PlainMatch, c.index});
    ASSERT_EQ(Playing(), c.clip ? 1 : 0) << c.index;
    if (c.clip) {
      AudioSource& source = *Made()[0];
      EXPECT_EQ(source.clip->name(), c.clip);
      EXPECT_EQ(source.pitch, c.pitch);
      EXPECT_EQ(source.volume, c.volume);
    }
    Frames(2);
  }
}

TEST_F(Sounds, WhatIsHeardOftenVaries) {
  std::set<float> heard;
  for (float last = 0; int i : std::views::iota(0, 30)) {
    QvSoundSystem::Play(SFXType::CharacterStep);
    const float pitch = Made()[0]->pitch;
    EXPECT_NE(pitch, last) << i;
    heard.insert(last = pitch);
    Frames(2);
  }
  EXPECT_EQ(heard.size(), 3u);
}

TEST_F(Sounds, OnlyTheMusicThatWasAskedForPlays) {
  using Music = QvSoundSystem::MusicType;
  auto playing = [] {
    std::string names;
    for (const char* name : {"Menu", "Game", "Wind"}) {
      if (World::Find(Concat("Sound/", name))->activeSelf()) names += name;
    }
    return names;
  };
  EXPECT_EQ(playing(), "Menu") << "from the start";
  QvSoundSystem::Play(Music::GameMusic);
  EXPECT_EQ(playing(), "Game");
  QvSoundSystem::Play(Music::NoMusic);
  EXPECT_EQ(playing(), "Wind");
}

TEST_F(Sounds, OneMusicFadesWhileTheNextBegins) {
  using Music = QvSoundSystem::MusicType;
  const auto& menu = *World::Find("Sound/Menu")->Get<AudioSource>();
  const auto& game = *World::Find("Sound/Game")->Get<AudioSource>();
  QvSoundSystem::instance()->musicFade = 0.3f;
  QvSoundSystem::Play(Music::GameMusic);
  Frames(0.15f);
  EXPECT_NEAR(menu.fade, 0.5f, 0.1f);
  EXPECT_EQ(game.fade, 1);
  QvSoundSystem::Play(Music::MainMenuMusic);  // back before it was gone
  Frames(1);
  EXPECT_TRUE(menu.object().activeSelf());
  EXPECT_EQ(menu.fade, 1);
  EXPECT_FALSE(game.object().activeSelf());
}

TEST_F(Sounds, WhatIsMissingIsSilent) {
  for (SFXType none : {SFXType::None, SFXType::ButtonFail, SFXType::BombExplode}) QvSoundSystem::Play(none);
  EXPECT_EQ(Made().size(), 0u);

  QvSoundSystem::instance()->audioClipSourceTemplate = nullptr;
  QvSoundSystem::Play(SFXType::Flip);
  EXPECT_EQ(Made().size(), 0u);

  World::Clear();
  QvSoundSystem::Play(SFXType::Flip);
  QvSoundSystem::Play(QvSoundSystem::MusicType::GameMusic);
  QvSoundSystem::ReportMatch();
  EXPECT_FALSE(QvSoundSystem::instance());
}

TEST_F(Sounds, MatchesAreCountedForASecond) {
  QvSoundSystem::ReportMatch();
  Frames(0.8f);
  QvSoundSystem::ReportMatch();
  Frames(0.8f);
  EXPECT_EQ(QvSoundSystem::instance()->matchesCounter.count, 2);
  Frames(0.3f);
  EXPECT_EQ(QvSoundSystem::instance()->matchesCounter.count, 0);
}

}  // namespace
