// Plays one sequence at a time (AnimationSequence.h): in each of its beats a character has lines of her own,
// side by side with the others'. It rests while nobody can see them.
#pragma once

#include "game/rooms/character/AnimationSequence.h"
#include "game/rooms/character/CharacterAvatar.h"

class CharacterAnimationPlayer : public Component {
 public:
  std::vector<Ref<CharacterAvatar>> avatars;

  // The callback comes when the last script is over. One that is replaced or stopped has no end.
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
