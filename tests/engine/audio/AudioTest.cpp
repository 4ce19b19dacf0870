// Sounds without an audio device, and through a device that plays into nothing.
#include <AL/al.h>
#include <gtest/gtest.h>

#include <chrono>
#include <fstream>
#include <thread>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

const char *shortSound = "effects/flip", *music = "music/menu";

class Sounds : public testing::TestWithParam<bool> {
 protected:
  void SetUp() override {
    setenv("ALSOFT_DRIVERS", "null", 1);
    Statics::Reset();
    Log::Keep();
    Clock::Use(&clock);
    RegisterAudio();
    device = std::make_unique<AudioDevice>(GetParam());
    source = World::Create("Source")->Add<AudioSource>();
    source->clip = Assets::Load<AudioClip>(shortSound);
    ASSERT_TRUE(source->clip);
  }
  void TearDown() override {
    World::Clear();
    if (GetParam()) EXPECT_EQ(alGetError(), AL_NO_ERROR);
    device = nullptr;
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    Statics::Reset();
  }

  void Frame(double seconds) {
    clock.seconds += seconds;
    Clock::BeginFrame();
    World::RunFrame();
  }

  SteppedClock clock;
  std::unique_ptr<AudioDevice> device;
  AudioSource* source = nullptr;
};

INSTANTIATE_TEST_SUITE_P(, Sounds, testing::Bool(),
                         [](auto& info) { return info.param ? "WithADevice" : "WithoutADevice"; });

TEST_P(Sounds, PlayForAsLongAsTheyAreOnTheGamesClock) {
  float length = source->clip->length();
  ASSERT_GT(length, 0.15f);
  source->Play();
  EXPECT_TRUE(source->isPlaying());
  int frames = 0;
  for (; source->isPlaying(); ++frames) Frame(0.01);
  EXPECT_NEAR(frames * 0.01f, length, 0.011f);

  source->pitch = 2;
  source->Play();
  for (frames = 0; source->isPlaying(); ++frames) Frame(0.01);
  EXPECT_NEAR(frames * 0.01f, length / 2, 0.011f);

  source->loop = true;
  source->Play();
  for (frames = 0; frames < 100; ++frames) Frame(0.05);
  EXPECT_TRUE(source->isPlaying());
  source->object().SetActive(false);
  EXPECT_FALSE(source->isPlaying());
  source->playOnEnable = true;
  source->object().SetActive(true);
  EXPECT_TRUE(source->isPlaying());
  source->Stop();
  EXPECT_FALSE(source->isPlaying());
}

TEST_P(Sounds, LongOnesGoOnWhateverTheFramesDo) {
  source->clip = Assets::Load<AudioClip>(music);
  ASSERT_TRUE(source->clip);
  source->loop = true;
  source->Play();
  for (int i = 0; i < 50; ++i) Frame(0.1);
  World::TellPaused(true);
  World::TellPaused(false);
  Frame(0.1);
  EXPECT_TRUE(source->isPlaying());
}

// Music continues from there in the next scene, which may take long to load.
TEST_P(Sounds, StopWhereTheyWereHeardLastHoweverLongAFrameTook) {
  const bool hasDevice = GetParam();
  source->clip = Assets::Load<AudioClip>(music);
  source->loop = true;
  source->BeginAt(10);
  source->Play();
  const double heard = hasDevice ? 11.2 : 10;  // a device has this much buffered
  for (int i = 0; i < 1000 && source->position() < heard - 0.001; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  source->Stop();
  EXPECT_NEAR(source->position(), heard, 0.001);
}

TEST(AudioClip, LoopsWithoutAGap) {
  Statics::Reset();
  auto* clip = Assets::Load<AudioClip>(shortSound);
  const std::vector<int16_t>& once = clip->Samples();
  EXPECT_NEAR(static_cast<float>(once.size()) / clip->channels() / clip->rate(), clip->length(), 0.001f);

  AudioClip::Stream stream(*clip);
  std::vector<int16_t> part(1000 * clip->channels()), all;
  while (all.size() < once.size() * 2) {
    ASSERT_EQ(stream.Read(part, true), part.size());
    all.insert(all.end(), part.begin(), part.end());
  }
  EXPECT_TRUE(std::equal(once.begin(), once.end(), all.begin()));
  EXPECT_TRUE(std::equal(once.begin(), once.end(), all.begin() + static_cast<ptrdiff_t>(once.size())));

  AudioClip::Stream last(*clip);
  size_t count = 0;
  for (size_t read; (read = last.Read(part, false)) > 0;) count += read;
  EXPECT_EQ(count, once.size());
  Statics::Reset();
}

TEST(AudioClip, ADamagedFileGivesOneLine) {
  Statics::Reset();
  Log::Keep();
  TemporaryFolder folder;
  Content::AddFolder(folder.path);
  std::filesystem::create_directory(folder.path + "/sounds");
  std::ofstream(folder.path + "/sounds/cut.ogg") << Content::Read("sounds/effects/flip.ogg")->substr(0, 50);
  EXPECT_EQ(Assets::Load<AudioClip>("cut"), nullptr);
  EXPECT_EQ(Log::Lines().size(), 1u);
  EXPECT_TRUE(Log::Has("sounds/cut.ogg: "));
  EXPECT_EQ(Assets::Load<AudioClip>("none"), nullptr);
  EXPECT_EQ(Log::Lines().size(), 1u) << "the code that needs a missing sound reports it";
  Statics::Reset();
}

TEST(AudioMixer, GroupsAreAsLoudAsTheirDecibelsSay) {
  AudioMixer mixer;
  mixer.groups = {{"Music", "MusicVolume"}, {"Effects", "EffectsVolume", -6}};
  EXPECT_EQ(mixer.Gain("Music"), 1);
  EXPECT_NEAR(mixer.Gain("Effects"), 0.501f, 0.001f);
  mixer.Set("MusicVolume", AudioMixer::silence);
  EXPECT_EQ(mixer.Gain("Music"), 0);
  EXPECT_EQ(mixer.Get("MusicVolume"), AudioMixer::silence);
  EXPECT_EQ(mixer.Gain("None"), 1);
}

}  // namespace
}  // namespace engine
