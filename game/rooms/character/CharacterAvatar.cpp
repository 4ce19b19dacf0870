#include "game/rooms/character/CharacterAvatar.h"

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"
#include "game/core/Localization.h"
#include "game/rooms/character/RoomCharacterScene.h"
#include "game/rooms/scene/DecoratingSceneConfig.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr float turnSpeed = 360;         // degrees a second
constexpr float headSpeed = 240;         // degrees a second, at most
constexpr float turnsWhileWalking = 50;  // degrees; for more she stops, and treads on the spot
constexpr float pointsAside = 125;       // degrees from where she looks to where a paw points
constexpr float nearEnough = 0.02f;      // metres
constexpr float onTheSpot = 0.2f;        // metres; she doesn't turn her head to a place nearer than this

float HeadingOf(Vector3 way) {
  return glm::degrees(std::atan2(way.x, way.z));
}

// From one heading to another, the shorter way round.
float Between(float from, float to) {
  return std::remainder(to - from, 360.0f);
}

float Towards(float now, float wanted, float most) {
  return now + std::clamp(wanted - now, -most, most);
}

// The sounds of her moves: each foot, and the cushion.
struct Touch {
  std::string_view move;
  float second;
  SFXType sound;
};
constexpr Touch touches[] = {{"Walk", 0.02f, SFXType::CharacterStep},
                             {"Walk", 0.34f, SFXType::CharacterStep},
                             {"Bounce", 0.62f, SFXType::CharacterSit},
                             {"Bounce", 1.18f, SFXType::CharacterSit}};

bool IsForSeats(const std::string& move) {
  return move == "Sit" || move == "Bounce" || move == "Sleep";
}

}  // namespace

// Running an animation: three tracks, and a callback when they are over.

void CharacterAvatar::RunAnimation(ChangeAnimationArguments arguments) {
  StopAnimation();
  arguments_ = std::move(arguments);
  isAnimating_ = true;
  if (!isHere()) {
    const auto& parts = arguments_.animation.animationParts;
    const auto first = std::ranges::find_if(parts, [](auto& part) { return !part.goTo.empty(); });
    first == parts.end() ? Come("you", false) : Come(first->goTo, first->sits);
  }
  body_.StartAnimation(arguments_.animation.animationParts, *this);
  speech_.StartAnimation(arguments_.animation.textAnimations, *this);
  eyes_.StartAnimation(arguments_.animation.lookAnimations, *this);
}

void CharacterAvatar::StopAnimation() {
  isAnimating_ = false;
  way_.Stop();
  heading_ = turn_;
  goal_ = transform().Position();
  HideSpeachBubble();
  Rest();
}

void CharacterAvatar::OnFrame() {
  if (scene->isPaused) return;
  const float passed = Clock::FrameTime();
  pop_.Advance(passed);
  hop_.Advance(passed);
  way_.Advance(passed);
  Turn(passed);
  if (const auto* seat = isSitting() && !hop_ ? scene->SeatOn(seat_) : nullptr)
    transform().SetPosition(seat->place);  // each look of a thing has its own seat
  MoveEyes(passed);
  Tread(passed);
  if (!isAnimating_) return;
  const auto isOver = [this] {
    return !body_.isAnimationActive() && !speech_.isAnimationActive() && !eyes_.isAnimationActive();
  };
  if (isOver()) arguments_.additionalTime -= passed;
  body_.UpdateAnimation(passed, *this);
  speech_.UpdateAnimation(passed, *this);
  eyes_.UpdateAnimation(passed, *this);
  if (!isOver() || arguments_.additionalTime > 0) return;
  isAnimating_ = false;
  arguments_.onComplete();
}

// Her body.

void CharacterAvatar::SetProperty(const std::string& move, bool on) {
  if (!on) return Rest();
  if (!hop_ && isSitting() == IsForSeats(move)) figure().Play(move == "Point" ? points_ : move);
}

void CharacterAvatar::Rest() {
  if (!hop_) figure().Play(isSitting() ? "Sit" : "Idle");
}

void CharacterAvatar::Place(const RoomPlaces::Spot& spot) {
  StopAnimation();
  Stand(spot);
}

void CharacterAvatar::Stand(const RoomPlaces::Spot& spot, const std::string& seat) {
  pop_.Stop();
  hop_.Stop();
  seat_ = seat;
  object().SetActive(true);
  transform().SetLocalScale(Vector3(1));
  transform().SetPosition(goal_ = spot.place);
  heading_ = turn_ = spot.turn;
  transform().SetLocalEuler({0, turn_, 0});
  Rest();
}

bool CharacterAvatar::isHere() const {
  return object().activeSelf();
}

void CharacterAvatar::Come(const std::string& thing, bool sits) {
  const RoomPlaces::Spot before = scene->SpotBefore(thing).value_or(*scene->SpotBefore("you"));
  const RoomPlaces::Spot* seat = sits ? FreeSeat(thing) : nullptr;
  figure().start = seat ? "Sit" : "Idle";  // she is new here, so there is no other move to blend from
  seat ? Stand(*seat, thing) : Stand({FreePlace(before.place), before.turn});
  pop_.Start(Pop(true));
}

void CharacterAvatar::Leave() {
  HideSpeachBubble();
  pop_.Start(Pop(false));
}

// She grows as new things in the room do; when she leaves, that is played backwards.
Steps CharacterAvatar::Pop(bool comes) {
  const auto& arrival = DecoratingSceneConfig::instance()->GetScaleAnimationSettingsOrDefault("people");
  for (float time = 0; time < arrival.duration; time += co_await NextFrame{}) {
    const float share =
        arrival.scaleCurve.Evaluate((comes ? time : arrival.duration - time) / arrival.duration);
    transform().SetLocalScale(LerpUnclamped(arrival.scaleFrom, Vector3(1), share));
  }
  transform().SetLocalScale(Vector3(1));
  object().SetActive(comes);
}

std::vector<const CharacterAvatar*> CharacterAvatar::Others() const {
  std::vector<const CharacterAvatar*> others;
  for (Figure* figure : scene->characters) {
    const auto* other = figure->object().Get<CharacterAvatar>();
    if (other && other != this && other->isHere()) others.push_back(other);
  }
  return others;
}

std::vector<Vector3> CharacterAvatar::PlacesOfOthers() const {
  std::vector<Vector3> places;
  for (const CharacterAvatar* other : Others()) places.push_back(other->goal_);
  return places;
}

const RoomPlaces::Spot* CharacterAvatar::FreeSeat(const std::string& thing) const {
  const bool isTaken = std::ranges::any_of(Others(), [&](auto* other) { return other->isSittingOn(thing); });
  return isTaken ? nullptr : scene->SeatOn(thing);
}

Vector3 CharacterAvatar::FreePlace(Vector3 place) const {
  return scene->places->Way(place, place, PlacesOfOthers()).back();
}

void CharacterAvatar::GoTo(const std::string& thing, bool sits) {
  const std::optional<RoomPlaces::Spot> spot = scene->SpotBefore(thing);
  if (!spot || thing == seat_) return;
  way_.Start(sits ? SitOn(thing) : Walk(*spot));
}

void CharacterAvatar::TurnTo(Vector3 point) {
  if (isSitting() || hop_) return;
  way_.Start(TurnOnTheSpot(HeadingOf(point - transform().Position())));
}

// What she points at is mostly behind her, as the player sees it. So she faces the player, or nearly, and
// points as far back as her paw can still be seen.
void CharacterAvatar::PointAt(Vector3 point) {
  if (isSitting() || hop_) return;
  const float you = HeadingOf(scene->LookAtPoint("you") - transform().Position());
  const float way = Between(you, HeadingOf(point - transform().Position()));
  points_ = way > 0 ? "Point" : "PointLeft";
  way_.Start(
      TurnOnTheSpot(you + std::clamp(way, -pointsAside, pointsAside) - std::copysign(pointsAside, way)));
}

// She starts to walk as soon as she roughly faces the right way, and turns the rest while walking.
Steps CharacterAvatar::Walk(RoomPlaces::Spot spot) {
  while (hop_) co_await NextFrame{};
  if (isSitting()) {
    const RoomPlaces::Spot floor = *scene->SpotBefore(std::exchange(seat_, ""));
    hop_.Start(Hop("HopOff", FreePlace(floor.place)));
    while (hop_) co_await NextFrame{};
  }
  const auto way = scene->places->Way(transform().Position(), spot.place, PlacesOfOthers());
  goal_ = way.back();
  for (const Vector3& to : way) {
    const Vector3 leg = to - transform().Position();
    float left = glm::length(leg);
    if (left < nearEnough) continue;
    co_await TurnOnTheSpot(HeadingOf(leg), turnsWhileWalking);
    figure().Play("Walk");
    const float speed = figure().move() ? figure().move()->speed : 1;
    while (left > 0) {
      const float step = std::min(left, speed * co_await NextFrame{});
      transform().SetPosition(transform().Position() + leg / glm::length(leg) * step);
      left -= step;
    }
  }
  co_await TurnOnTheSpot(spot.turn);
}

Steps CharacterAvatar::TurnOnTheSpot(float heading, float enough) {
  heading_ = turn_ + Between(turn_, heading);
  if (std::abs(heading_ - turn_) > turnsWhileWalking) figure().Play("Walk");
  while (std::abs(heading_ - turn_) > enough) co_await NextFrame{};
  if (enough == 0) Rest();
}

// She turns her back to the seat first, so that she sits the right way round.
Steps CharacterAvatar::SitOn(std::string thing) {
  const RoomPlaces::Spot before = *scene->SpotBefore(thing);
  const RoomPlaces::Spot* seat = FreeSeat(thing);
  co_await Walk({before.place, seat ? seat->turn : before.turn});
  if (!seat) co_return;
  seat_ = thing;
  hop_.Start(Hop("Hop", seat->place));
  while (hop_) co_await NextFrame{};
}

Steps CharacterAvatar::Hop(std::string name, Vector3 to) {
  figure().Play(name, false);
  const Model::Move* move = figure().move();
  const Vector3 from = transform().Position();
  const bool isUp = to.y > from.y;
  bool landed = false;
  for (float time = 0; move && time < move->duration; time += co_await NextFrame{}) {
    const float share = InverseLerp(move->leap.x, move->leap.y, time);
    transform().SetPosition(Lerp(from, to, share));
    if (share == 1 && !std::exchange(landed, true))
      QvSoundSystem::Play(isUp ? SFXType::CharacterSit : SFXType::CharacterLand);
  }
  transform().SetPosition(to);
  hop_.Stop();
  Rest();
}

void CharacterAvatar::Turn(float passed) {
  if (turn_ == heading_) return;
  turn_ = Towards(turn_, heading_, turnSpeed * passed);
  transform().SetLocalEuler({0, turn_, 0});
}

void CharacterAvatar::Tread(float passed) {
  const Model::Move* move = figure().move();
  for (const Touch& touch : touches) {
    if (!move || move->name != touch.move) continue;
    const float since = std::fmod(figure().moveTime() - touch.second + move->duration, move->duration);
    if (since < passed && figure().moveTime() >= touch.second) QvSoundSystem::Play(touch.sound);
  }
}

bool CharacterAvatar::isAsleep() const {
  return figure().move() && figure().move()->name == "Sleep";
}

bool CharacterAvatar::isMoving() const {
  const Model::Move* move = figure().move();
  const bool rests = move && (move->name == "Idle" || move->name == "Sit" || isAsleep());
  return !rests || isOnTheWay() || turn_ != heading_ || look_.time < look_.duration || !words.empty();
}

// Her words.

void CharacterAvatar::ShowSpeachBubble(const std::string& text) {
  words = Orvane::Utils::Localization::GetTranslation(text);
  if (words.empty()) return;
  figure().PlayOver("Say");
  QvSoundSystem::Play(SFXType::CharacterSpeak);
}

void CharacterAvatar::HideSpeachBubble() {
  words.clear();
  figure().PlayOver("");
}

Vector3 CharacterAvatar::bubblePosition() const {
  return headPosition() + DecoratingSceneConfig::instance()->speachBubbleHeadOffset;
}

// Her head. It follows a point that glides from one thing to the next, and never leaves a cone before her.

void CharacterAvatar::LookAt(Vector3 position, float weight, float animateDuration) {
  look_ = {lookAtWeight_ > 0 ? lookedAt_ : position, position, lookAtWeight_, weight, 0, animateDuration};
  MoveEyes(0);
}

void CharacterAvatar::ChangeLookAtWeight(float weight, float animateDuration) {
  look_ = {lookedAt_, lookedAt_, lookAtWeight_, weight, 0, animateDuration};
  MoveEyes(0);
}

void CharacterAvatar::FollowWithEyes(Figure* other) {
  look_.follows = other;
}

void CharacterAvatar::MoveEyes(float passed) {
  if (look_.follows) look_.to = Vector3(look_.follows->ToWorld("head")[3]);
  look_.time = std::min(look_.time + passed, look_.duration);
  const float time = look_.duration > 0 ? look_.time / look_.duration : 1;
  const float share = DecoratingSceneConfig::instance()->headAnimationCurve.Evaluate(time);
  lookedAt_ = Lerp(look_.from, look_.to, share);
  lookAtWeight_ = Lerp(look_.weightAtStart, look_.weight, share);
}

void CharacterAvatar::OnLateFrame() {
  const Vector3 way = glm::inverse(transform().Rotation()) * (lookedAt_ - headPosition());
  const Vector2 wanted{glm::degrees(std::atan2(way.x, way.z)),
                       glm::degrees(std::atan2(-way.y, std::hypot(way.x, way.z)))};
  const Vector2 most{maxHorizontalHeadAngleDeg, maxHeadAngleDeg};
  const bool isThere = !isSitting() && std::hypot(way.x, way.z) < onTheSpot;  // or she would look at her feet
  const float weight = isThere ? 0 : lookAtWeight_, step = headSpeed * Clock::FrameTime();
  for (int i : {0, 1}) {
    const float held = std::clamp(wanted[i], -most[i], most[i]) * weight;
    headTurn_[i] = Towards(headTurn_[i], held, step);
  }
  figure().Turn("head", FromEuler({headTurn_.y, headTurn_.x, 0}));
}
