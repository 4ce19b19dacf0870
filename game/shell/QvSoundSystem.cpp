#include "game/shell/QvSoundSystem.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Static.h"
#include "game/core/ConfigBase.h"
#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/NavigationManager.h"

namespace {

Static<Ref<QvSoundSystem>> soundSystem_;

// The music that was playing when a scene ended. If the next scene starts with the same music, it continues
// from there. Otherwise every start of the game would play the beginning of the tune twice.
struct Interrupted {
  QvSoundSystem::MusicType musicType = QvSoundSystem::MusicType::NoMusic;
  double position = 0;
  int64_t frame = 0;
};

Static<Interrupted> interrupted;

}  // namespace

QvSoundSystem* QvSoundSystem::instance() {
  if (*soundSystem_) return *soundSystem_;
  return *soundSystem_ = Registered<QvSoundSystem>();
}

void QvSoundSystem::Play(MusicType musicType) {
  if (auto* system = instance()) system->PlayMusic(musicType);
}

void QvSoundSystem::Play(const PlayParameters& playParameters) {
  if (auto* system = instance()) system->PlayFx(playParameters);
}

void QvSoundSystem::ReportMatch() {
  if (auto* system = instance()) system->DoReportMatch();
}

void QvSoundSystem::PlayMusic(MusicType musicType) {
  music_ = musicType;
  StopRunning();
  for (auto& [type, source] : musics) {
    if (!source) continue;
    if (type == musicType) {
      source->fade = 1;
      QvUtil::Show(source);
    } else if (source->object().activeSelf()) {
      Run(FadeOut(source));
    }
  }
}

Steps QvSoundSystem::FadeOut(Ref<AudioSource> music) {
  for (float left = music->fade * musicFade; left > 0; left -= co_await NextFrame{}) {
    if (!music) co_return;
    music->fade = left / musicFade;
  }
  QvUtil::Hide(music);
}

const QvSoundSystem::SoundFxClip* QvSoundSystem::GetClip(SFXType soundType) const {
  auto found = std::ranges::find(soundFxList, soundType, &SoundFxClip::clipType);
  return found == soundFxList.end() ? nullptr : &*found;
}

QvSoundSystem::SoundFxClip::VariationParameters QvSoundSystem::SoundFxClip::GetVariation(int index) const {
  if (variationList.empty()) return {1, clip, 1};
  const ClipVariation& variation =
      variationList[std::clamp(index, 0, static_cast<int>(variationList.size()) - 1)];
  return {variation.pitch, variation.clip ? variation.clip : clip, variation.volume};
}

void QvSoundSystem::Play(const SoundFxClip* clip, const PlayParameters& p) {
  if (!clip) return;
  int64_t frame = p.frameNumber ? p.frameNumber : Clock::Frame();
  if (LastPlayingFrameNumber(p.soundType) == frame) return;
  auto variation = clip->GetVariation(clip->varies ? AnotherVariation(*clip) : p.variationIndex);
  if (variation.volume <= 0 || !variation.clip) return;

  AudioSourceData* next = NextAudioSource();
  if (!next) return;
  AudioSource& source = *next->audioSource;
  source.clip = variation.clip;
  source.loop = false;
  source.pitch = variation.pitch;
  source.volume = variation.volume;
  source.Play();
  next->playedSound = p.soundType;
  next->frameIndexWhenStart = frame;
}

int QvSoundSystem::AnotherVariation(const SoundFxClip& clip) {
  const int count = static_cast<int>(clip.variationList.size());
  int& last = lastVariations_[clip.clipType];
  if (count > 1) last = (last + Random::Looks().Range(1, count)) % count;
  return last;
}

int64_t QvSoundSystem::LastPlayingFrameNumber(SFXType soundType) const {
  int64_t last = -1;
  for (const AudioSourceData& data : audioClipsSources) {
    if (data.playedSound != soundType || !data.audioSource || !data.audioSource->isPlaying()) continue;
    last = std::max(last, data.frameIndexWhenStart);
  }
  return last;
}

QvSoundSystem::AudioSourceData* QvSoundSystem::NextAudioSource() {
  for (AudioSourceData& data : audioClipsSources) {
    if (data.audioSource && !data.audioSource->isPlaying()) return &data;
  }
  if (!audioClipSourceTemplate || !audioClipSourceTemplate->Get<AudioSource>()) return nullptr;
  Object* copy = audioClipSourceTemplate->Copy(&object());
  QvUtil::Show(copy);
  return &audioClipsSources.emplace_back(AudioSourceData{copy->Get<AudioSource>()});
}

void QvSoundSystem::DoReportMatch() {
  matchesCounter.leftTime = 1;
  ++matchesCounter.count;
}

void QvSoundSystem::OnStarted() {
  auto* settings = QvPlayerSettings::instance();
  ConfigBase::instance()->SetAudioMixerValues(settings->isMusicOff(), settings->isSoundFXOff());
  bool goesOn = interrupted->musicType == defaultMusic && interrupted->frame == Clock::Frame();
  for (const MusicSource& music : musics) {
    if (goesOn && music.musicType == defaultMusic && music.source)
      music.source->BeginAt(interrupted->position);
  }
  PlayMusic(defaultMusic);
}

void QvSoundSystem::OnDisabled() {
  for (const MusicSource& music : musics) {
    const bool played = music.source && music.musicType == music_;
    if (played) *interrupted = {music.musicType, music.source->position(), Clock::Frame()};
  }
}

void QvSoundSystem::OnFrame() {
  matchesCounter.leftTime -= Clock::FrameTime();
  if (matchesCounter.leftTime <= 0) matchesCounter = {};
}
