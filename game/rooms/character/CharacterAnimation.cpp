#include "game/rooms/character/CharacterAnimation.h"

#include "game/rooms/character/CharacterAvatar.h"
#include "game/rooms/character/RoomCharacterScene.h"

void AnimationPart::Start(CharacterAvatar& avatar) const {
  if (!goTo.empty()) avatar.GoTo(goTo, sits);
  if (!turnTo.empty()) avatar.TurnTo(avatar.scene->LookAtPoint(turnTo));
  if (!pointAt.empty()) avatar.PointAt(avatar.scene->LookAtPoint(pointAt));
  if (!property.empty()) avatar.SetProperty(property, true);
  if (leaves) avatar.Leave();
}

bool AnimationPart::IsOnTheWay(const CharacterAvatar& avatar) const {
  return avatar.isOnTheWay();
}

void AnimationPart::End(CharacterAvatar& avatar) const {
  if (!property.empty()) avatar.SetProperty(property, false);
}

void TextAnimationPart::Start(CharacterAvatar& avatar) const {
  text.empty() ? avatar.HideSpeachBubble() : avatar.ShowSpeachBubble(text);
}

void TextAnimationPart::End(CharacterAvatar& avatar) const {
  avatar.HideSpeachBubble();
}

void LookAnimationPart::Start(CharacterAvatar& avatar) const {
  const auto& scene = *avatar.scene;
  const Transform& self = avatar.transform();
  switch (lookAtType) {
    case LookAt::Pause:
      return;
    case LookAt::ChangeWeight:
      return avatar.ChangeLookAtWeight(weight, transitionDuration);
    case LookAt::Position:
      return avatar.LookAt(offset, weight, transitionDuration);
    case LookAt::LocalOffset:
      return avatar.LookAt(self.ToWorld(offset), weight, transitionDuration);
    case LookAt::ObjectInRoom:
      if (avatar.isSittingOn(lookAtName)) return;  // she would turn her face away
      avatar.LookAt(scene.LookAtPoint(lookAtName) + offset, weight, transitionDuration);
      return avatar.FollowWithEyes(scene.FindCharacter(lookAtName));
  }
}
