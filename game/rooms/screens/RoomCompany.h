// Who lives in the room: Mia. She is glad about whoever comes home, tells what could come next, tries out
// what was bought, and then leaves the player alone. After a while she sits down, and later she sleeps.
// Others come for a scene and leave with its end.
//
// She steps aside for whatever opens in front of the room, and goes on where she was. What she has told comes
// again only when all else was told since.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/rooms/character/CharacterAnimationPlayer.h"
#include "game/rooms/character/RoomCharacterScene.h"
#include "game/rooms/screens/CharacterSpeachBubble.h"
#include "game/rooms/screens/WideAspectBars.h"

class RoomCompany : public Component {
 public:
  ComponentPool speachBubblePool;  // one for each who speaks
  Ref<WideAspectBars> aspectBars;  // while she celebrates
  float quietTime = 40;            // seconds, until she sits down
  float wakeTime = 180;            // then, until she falls asleep

  // For who writes scenes: this one of the next room comes first, in place of all that she says otherwise.
  static void PlayWithSetup(const std::string& scene);
  bool isTrying() const;  // it has not been played yet

  Steps MoveIn(Ref<DecoratingScene> room);  // a room without measures stays empty

  void Welcome();  // the player comes home; she says nothing until he is there
  void GoOn();     // nothing is in front of the room any more
  void StepAside();
  void TryOut(const std::string& thing);  // as soon as she goes on
  void Cheer();                           // over a finished room, whatever is in front of it
  void WakeUp();

  // Whether it is she, or a guest, that one touches there. Who is touched answers, unless there is a scene.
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
  std::string bought_;    // and not tried out yet
  bool isFree_ = false;   // nothing is in front of her, and nothing is on its way there
  bool hasTime_ = false;  // nothing is lost when she does something else

  Steps Live(bool greets);
  Steps Respond(std::string who);
  Steps BeQuiet();
  Steps Rest();
  Steps Play(AnimationSequence sequence);
  void SendGuestsHome(bool atOnce);
  const AnimationSequence* NextToPlay(bool greets);
  const AnimationSequence* NextToTell() const;  // the one that was told longest ago
  std::string BestSeat() const;
  Rect SeenAt(const CharacterAvatar& avatar) const;  // in the room's picture
  Rect OnScreen(const CharacterAvatar& avatar) const;
  CharacterSpeachBubble* GetSpeachBubble(CharacterAvatar& avatar);
};
