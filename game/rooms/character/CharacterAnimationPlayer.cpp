#include "game/rooms/character/CharacterAnimationPlayer.h"

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"
#include "engine/steps/Answer.h"
#include "game/rooms/character/RoomCharacterScene.h"

namespace {

constexpr float atRest = 20, whileAsleep = 5;  // frames a second: enough to see her breathe

}  // namespace

void CharacterAnimationPlayer::Play(AnimationSequence sequence, Callback<> onComplete) {
  Stop();
  animationEnumerator_.Start(PlaySequence(std::move(sequence), std::move(onComplete)));
}

void CharacterAnimationPlayer::Stop() {
  animationEnumerator_.Stop();
  for (CharacterAvatar* avatar : avatars) {
    if (avatar) avatar->StopAnimation();
  }
}

CharacterAvatar* CharacterAnimationPlayer::GetAvatar(const std::string& characterName) const {
  for (CharacterAvatar* avatar : avatars) {
    if (avatar && avatar->object().name == characterName) return avatar;
  }
  return nullptr;
}

void CharacterAnimationPlayer::OnFrame() {
  if (object().Get<RoomCharacterScene>()->isPaused) return;
  animationEnumerator_.Advance(Clock::FrameTime());
}

Steps CharacterAnimationPlayer::PlaySequence(AnimationSequence sequence, Callback<> onComplete) {
  for (AnimationSequence::Beat& beat : sequence.beats) {
    std::vector<Steps> scripts;
    for (CharacterAnimationSequence& script : beat.characters) {
      if (auto* avatar = GetAvatar(script.characterName))
        scripts.push_back(PlayLines(avatar, std::move(script.animationLines)));
    }
    co_await Together(std::move(scripts));
  }
  onComplete();
}

Steps CharacterAnimationPlayer::PlayLines(Ref<CharacterAvatar> avatar,
                                          std::vector<CharacterAnimationLine> lines) {
  for (const CharacterAnimationLine& line : lines) {
    if (line.pauseDuration > 0) co_await Seconds{line.pauseDuration};
    if (!avatar) co_return;
    Answer<> over;
    avatar->RunAnimation({.animation = line.animation, .onComplete = over});
    co_await over;
  }
}

void CharacterAnimationPlayer::OnLateFrame() {
  bool sleeps = true, rests = true;
  for (CharacterAvatar* avatar : avatars) {
    if (!avatar->isHere()) continue;
    sleeps = sleeps && avatar->isAsleep();
    rests = rests && !avatar->isMoving();
  }
  object().Get<RoomCharacterScene>()->picture->rate = sleeps ? whileAsleep : rests ? atRest : 0;
}
