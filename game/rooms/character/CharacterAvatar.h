// One of the people in a room. She goes where she is sent, sits, looks at things, plays her moves and speaks.
// This component is on the same object as her Figure; the tracks of CharacterAnimation.h control it.
//
// She never jumps from place to place: she walks at the pace of her steps, turns, and hops onto seats. Once
// begun, a hop is always finished, even if she is given something else to do. A character who isn't in the
// room yet appears when her animation starts, at the first place that it leads to, but not on top of anyone
// else.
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
  float maxHeadAngleDeg = 30;
  float maxHorizontalHeadAngleDeg = 60;  // with 30, she would look past the player from most seats
  std::string words;                     // what she is saying now, translated; may be empty

  // Replaces the running animation, whose onComplete isn't called.
  void RunAnimation(ChangeAnimationArguments arguments);
  void StopAnimation();
  bool isAnimating() const { return isAnimating_; }

  // Used by the tracks.
  void SetProperty(const std::string& move, bool on);
  void GoTo(const std::string& thing, bool sits);
  bool isOnTheWay() const { return way_ || hop_ || pop_; }
  void TurnTo(Vector3 point);   // with her whole body; does nothing while she sits
  void PointAt(Vector3 point);  // turns her for the move "Point", so that her face can be seen
  void ShowSpeachBubble(const std::string& text);
  void HideSpeachBubble();
  void LookAt(Vector3 position, float weight, float animateDuration);
  void ChangeLookAtWeight(float weight, float animateDuration);
  void FollowWithEyes(Figure* other);  // until she looks elsewhere; null: she looks at the last place

  void Place(const RoomPlaces::Spot& spot);  // puts her there at once, for when she can't be seen
  void Come(const std::string& thing, bool sits);
  void Leave();
  bool isHere() const;
  bool isSitting() const { return !seat_.empty(); }
  bool isSittingOn(const std::string& thing) const { return isSitting() && seat_ == thing; }
  const RoomPlaces::Spot* FreeSeat(const std::string& thing) const;  // null if there is none or it is taken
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
  Vector3 goal_{0};               // where she stands or is walking to
  std::string points_ = "Point";  // the move for pointing: this one or "PointLeft"
  std::string seat_;              // the thing that she sits on; may be empty
  float turn_ = 0, heading_ = 0;  // degrees: where she faces, and where she is turning to

  LookAtState look_;
  Vector3 lookedAt_{0};
  float lookAtWeight_ = 0;
  Vector2 headTurn_{0};  // sideways and down, in degrees

  Figure& figure() const { return *object().Get<Figure>(); }
  void Stand(const RoomPlaces::Spot& spot, const std::string& seat = "");  // sits if a seat is given
  void Rest();
  std::vector<const CharacterAvatar*> Others() const;
  std::vector<Vector3> PlacesOfOthers() const;
  Vector3 FreePlace(Vector3 place) const;  // the place itself, or one beside it
  Steps Pop(bool comes);
  Steps Walk(RoomPlaces::Spot spot);
  Steps TurnOnTheSpot(float heading, float enough = 0);
  Steps SitOn(std::string thing);
  Steps Hop(std::string move, Vector3 to);
  void Turn(float passed);
  void Tread(float passed);
  void MoveEyes(float passed);
};
