// Plays one sequence at a time (AnimationSequence.h). In each beat every character has lines of its own,
// which play at the same time as the others'. Nothing plays while the characters are paused.
#pragma once

#include "game/rooms/character/AnimationSequence.h"
#include "game/rooms/character/CharacterAvatar.h"

class CharacterAnimationPlayer : public Component {
 public:
  std::vector<Ref<CharacterAvatar>> avatars;

  // Calls onComplete when the last beat is over, but not if the sequence is replaced or stopped.
  void Play(AnimationSequence sequence, Callback<> onComplete);
  void Stop();

  bool isPlaying() const { return static_cast<bool>(animationEnumerator_); }
  CharacterAvatar* GetAvatar(const std::string& characterName) const;

  void OnFrame() override;
  void OnLateFrame() override;

  FIELDS()

 private:
  Runner animationEnumerator_;

  Steps PlaySequence(AnimationSequence sequence, Callback<> onComplete);
  Steps PlayLines(Ref<CharacterAvatar> avatar, std::vector<CharacterAnimationLine> lines);
};
