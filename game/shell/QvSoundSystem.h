// Plays the game's music and effects. Use the static functions: they do nothing if no scene has a sound
// system.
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
    Ref<AudioSource> source;  // plays while its object is active

    FIELDS(musicType, source)
  };

  struct SoundFxClip {
    struct ClipVariation {
      Ref<AudioClip> clip;  // null: the effect's own clip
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
    bool varies = false;  // plays a random variation, never the same twice in a row

    VariationParameters GetVariation(int index) const;  // the nearest existing one

    FIELDS(clipType, clip, variationList, varies)
  };

  struct AudioSourceData {
    Ref<AudioSource> audioSource;
    SFXType playedSound = SFXType::None;  // the latest one
    int64_t frameIndexWhenStart = 0;
  };

  struct PlayParameters {
    SFXType soundType;
    int variationIndex = 0;
    int64_t frameNumber = 0;  // 0: this frame
  };

  bool isDebug = false;  // never read
  TimedCounter matchesCounter;
  MusicType defaultMusic = MusicType::NoMusic;
  Ref<Object> audioClipSourceTemplate;
  std::vector<MusicSource> musics;
  float musicFade = 0;  // seconds in which the previous music fades out
  std::vector<SoundFxClip> soundFxList;

  static QvSoundSystem* instance();
  static void Play(MusicType musicType);
  static void Play(SFXType soundType) { Play(PlayParameters{soundType}); }
  static void Play(const PlayParameters& playParameters);  // an effect starts at most once per frame
  static void ReportMatch();

  void PlayMusic(MusicType musicType);
  void PlayFx(const PlayParameters& p) { Play(GetClip(p.soundType), p); }
  const SoundFxClip* GetClip(SFXType soundType) const;
  void Play(const SoundFxClip* clip, const PlayParameters& p);
  void DoReportMatch();
  int64_t LastPlayingFrameNumber(SFXType soundType) const;  // -1 if it isn't playing

  void OnStarted() override;
  void OnFrame() override;
  void OnDisabled() override;

  FIELDS(isDebug, matchesCounter, defaultMusic, audioClipSourceTemplate, musics, musicFade, soundFxList)

 private:
  std::vector<AudioSourceData> audioClipsSources;  // as many as ever played at once
  std::map<SFXType, int> lastVariations_;          // of effects with random variations
  MusicType music_ = MusicType::NoMusic;           // requested; another one may still fade out

  Steps FadeOut(Ref<AudioSource> music);
  int AnotherVariation(const SoundFxClip& clip);
  AudioSourceData* NextAudioSource();  // a silent one; null without a template
};
