// Plays the game's music and effects. Everybody reaches it through the static operations, which are silent
// where no scene has a sound system.
#pragma once

#include <map>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"
#include "game/core/SFXType.h"

class QvSoundSystem : public Component {
 public:
  using SFXType = ::SFXType;
  enum class MusicType : int { NoMusic, MainMenuMusic, GameMusic };

  struct TimedCounter {
    float leftTime = 0;  // seconds
    int count = 0;

    FIELDS(leftTime, count)
  };

  struct MusicSource {
    MusicType musicType = MusicType::NoMusic;
    Ref<AudioSource> source;  // it plays while its object is active

    FIELDS(musicType, source)
  };

  struct SoundFxClip {
    struct ClipVariation {
      Ref<AudioClip> clip;  // none: the effect's own
      float pitch = 1, volume = 1;

      FIELDS(clip, pitch, volume)
    };
    struct VariationParameters {
      float pitch;
      AudioClip* clip;
      float volume;
    };

    SFXType clipType = SFXType::ButtonPress;
    Ref<AudioClip> clip;
    std::vector<ClipVariation> variationList;
    bool varies = false;  // by chance, never the same twice in a row, whichever variation is asked for

    VariationParameters GetVariation(int index) const;  // the nearest that there is

    FIELDS(clipType, clip, variationList, varies)
  };

  struct AudioSourceData {
    Ref<AudioSource> audioSource;
    SFXType playedSound = SFXType::None;  // last
    int64_t frameIndexWhenStart = 0;
  };

  struct PlayParameters {
    SFXType soundType;
    int variationIndex = 0;
    int64_t frameNumber = 0;  // 0: this frame
  };

  bool isDebug = false;  // not read
  TimedCounter matchesCounter;
  MusicType defaultMusic = MusicType::NoMusic;
  Ref<Object> audioClipSourceTemplate;
  std::vector<MusicSource> musics;
  float musicFade = 0;  // seconds in which one music gives way to another
  std::vector<SoundFxClip> soundFxList;

  static QvSoundSystem* instance();
  static void Play(MusicType musicType);
  static void Play(SFXType soundType) { Play(PlayParameters{soundType}); }
  static void Play(const PlayParameters& playParameters);  // an effect starts once a frame at most
  static void ReportMatch();

  void PlayMusic(MusicType musicType);
  void PlayFx(const PlayParameters& p) { Play(GetClip(p.soundType), p); }
  const SoundFxClip* GetClip(SFXType soundType) const;
  void Play(const SoundFxClip* clip, const PlayParameters& p);
  void DoReportMatch();
  int64_t LastPlayingFrameNumber(SFXType soundType) const;  // -1 while it is not playing

  void OnStarted() override;
  void OnFrame() override;
  void OnDisabled() override;

  FIELDS(isDebug, matchesCounter, defaultMusic, audioClipSourceTemplate, musics, musicFade, soundFxList)

 private:
  std::vector<AudioSourceData> audioClipsSources;  // as many as ever played at the same time
  std::map<SFXType, int> lastVariations_;          // of those that vary by chance
  MusicType music_ = MusicType::NoMusic;           // asked for; another one may still be fading

  Steps FadeOut(Ref<AudioSource> music);
  int AnotherVariation(const SoundFxClip& clip);
  AudioSourceData* NextAudioSource();  // one that is silent; none without a template
};
