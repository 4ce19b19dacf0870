// Controls the people in the room. Mia lives there. She greets the player, tells what could come next, tries
// out what was bought, and then leaves the player alone. After a while she sits down, and later she sleeps.
// Others come for a scene and leave when it ends.
//
// While something is open in front of the room, all of them are hidden, and then go on where they were. Mia
// repeats something only after she has told everything else.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/rooms/character/CharacterAnimationPlayer.h"
#include "game/rooms/character/RoomCharacterScene.h"
#include "game/rooms/screens/CharacterSpeachBubble.h"
#include "game/rooms/screens/WideAspectBars.h"

class RoomCompany : public Component {
 public:
  ComponentPool speachBubblePool;  // one for each character
  Ref<WideAspectBars> aspectBars;  // shown while she celebrates
  float quietTime = 40;            // seconds, until she sits down
  float wakeTime = 180;            // then, until she falls asleep

  // For authors: in the next room, this scene is played first, instead of what Mia would say otherwise.
  static void PlayWithSetup(const std::string& scene);
  bool isTrying() const;  // that scene hasn't been played yet

  Steps MoveIn(Ref<DecoratingScene> room);  // a room without measures stays empty

  void Welcome();  // when the player comes home; words are shown after GoOn
  void GoOn();     // when nothing is in front of the room any more
  void StepAside();
  void TryOut(const std::string& thing);  // at the next GoOn
  void Cheer();                           // for a complete room, whatever is in front of it
  void WakeUp();

  // Returns whether the touch hits Mia or a guest. That character responds, unless a scene is playing.
  bool Touch(Vector2 psdPosition);

  void OnFrame() override;
  void OnSettled() override;

  FIELDS(speachBubblePool, aspectBars, quietTime, wakeTime)

 private:
  Ref<DecoratingScene> room_;
  Ref<RoomCharacterScene> scene_;
  Ref<CharacterAnimationPlayer> player_;
  std::vector<AnimationSequence> sequences_;
  Runner life_;
  std::vector<Ref<CharacterSpeachBubble>> bubbles_;
  std::string bought_;    // a new thing that she hasn't tried out yet
  bool isFree_ = false;   // nothing is in front of the room, or about to open there
  bool hasTime_ = false;  // no scene is playing that a touch would interrupt

  Steps Live(bool greets);
  Steps Respond(std::string who);
  Steps BeQuiet();
  Steps Rest();
  Steps Play(AnimationSequence sequence);
  void SendGuestsHome(bool atOnce);
  const AnimationSequence* NextToPlay(bool greets);
  const AnimationSequence* NextToTell() const;  // one that was never told, or the one told longest ago
  std::string BestSeat() const;
  Rect SeenAt(const CharacterAvatar& avatar) const;  // its place in the room's picture
  Rect OnScreen(const CharacterAvatar& avatar) const;
  CharacterSpeachBubble* GetSpeachBubble(CharacterAvatar& avatar);
};
