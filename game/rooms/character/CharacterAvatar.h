// One of the people in a room: goes where she is sent, sits, looks, plays her moves, and has words over her
// head. It stands on her figure; the tracks of CharacterAnimation.h tell it what to do.
//
// She never jumps: she walks over the floor as fast as her feet tread, turns, and hops onto what she sits on.
// A hop, once begun, always ends, whatever else is asked of her. Who is not there comes as soon as he has
// something to do: where it leads him first, and away from the others.
#pragma once

#include "engine/base/Callback.h"
#include "engine/model/Figure.h"
#include "engine/scene/Object.h"
#include "engine/steps/Runner.h"
#include "game/rooms/character/CharacterAnimation.h"
#include "game/rooms/character/RoomPlaces.h"

class RoomCharacterScene;

class CharacterAvatar : public Component {
 public:
  struct ChangeAnimationArguments {
    CharacterAnimation animation;
    float additionalTime = 0;  // seconds that it lasts longer than its tracks
    Callback<> onComplete;
  };

  Ref<RoomCharacterScene> scene;
  float maxHeadAngleDeg = 30, maxHorizontalHeadAngleDeg = 60;
  std::string words;  // that she says now, translated; or none

  void RunAnimation(
      ChangeAnimationArguments arguments);  // in place of the running one, which does not answer
  void StopAnimation();
  bool isAnimating() const { return isAnimating_; }

  // What the tracks use.
  void SetProperty(const std::string& move, bool on);
  void GoTo(const std::string& thing, bool sits);
  bool isOnTheWay() const { return way_ || hop_ || pop_; }
  void TurnTo(Vector3 point);   // all of her, unless she sits
  void PointAt(Vector3 point);  // the same for "Point": with the paw that lets one see her face
  void ShowSpeachBubble(const std::string& text);
  void HideSpeachBubble();
  void LookAt(Vector3 position, float weight, float animateDuration);
  void ChangeLookAtWeight(float weight, float animateDuration);
  void FollowWithEyes(Figure* other);  // until she looks elsewhere; none: she looks at where it was

  void Place(const RoomPlaces::Spot& spot);  // at once: for when nobody sees her
  void Come(const std::string& thing, bool sits);
  void Leave();
  bool isHere() const;
  bool isSitting() const { return !seat_.empty(); }
  bool isSittingOn(const std::string& thing) const { return isSitting() && seat_ == thing; }
  const RoomPlaces::Spot* FreeSeat(const std::string& thing) const;  // none where somebody else sits
  bool isAsleep() const;
  bool isMoving() const;  // more than breathing

  Vector3 headPosition() const { return Vector3(figure().ToWorld("head")[3]); }
  Vector3 bubblePosition() const;

  void OnFrame() override;
  void OnLateFrame() override;

  FIELDS(maxHeadAngleDeg, maxHorizontalHeadAngleDeg)

 private:
  struct LookAtState {
    Vector3 from{0}, to{0};
    float weightAtStart = 0, weight = 0;
    float time = 0, duration = 0;
    Ref<Figure> follows;
  };

  ChangeAnimationArguments arguments_;
  AnimationPartPlayer<AnimationPart> body_;
  AnimationPartPlayer<TextAnimationPart> speech_;
  AnimationPartPlayer<LookAnimationPart> eyes_;
  bool isAnimating_ = false;

  Runner way_, hop_, pop_;
  Vector3 goal_{0};               // where she stands, or will
  std::string points_ = "Point";  // or "PointLeft"
  std::string seat_;              // the thing that she sits on; or none
  float turn_ = 0, heading_ = 0;  // degrees: where she looks, and where she turns to

  LookAtState look_;
  Vector3 lookedAt_{0};
  float lookAtWeight_ = 0;
  Vector2 headTurn_{0};  // aside and down, degrees

  Figure& figure() const { return *object().Get<Figure>(); }
  void Stand(const RoomPlaces::Spot& spot, const std::string& seat = "");  // or sit
  void Rest();
  std::vector<const CharacterAvatar*> Others() const;
  std::vector<Vector3> PlacesOfOthers() const;
  Vector3 FreePlace(Vector3 place) const;  // or beside it
  Steps Pop(bool comes);
  Steps Walk(RoomPlaces::Spot spot);
  Steps TurnOnTheSpot(float heading, float enough = 0);
  Steps SitOn(std::string thing);
  Steps Hop(std::string move, Vector3 to);
  void Turn(float passed);
  void Tread(float passed);
  void MoveEyes(float passed);
};
