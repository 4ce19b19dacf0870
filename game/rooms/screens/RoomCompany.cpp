#include "game/rooms/screens/RoomCompany.h"

#include <sstream>

#include "engine/base/Clock.h"
#include "engine/steps/Answer.h"
#include "engine/store/Preferences.h"
#include "game/rooms/scene/DecoratingSceneConfig.h"
#include "game/rooms/scene/RoomFile.h"
#include "game/shell/NavigationManager.h"

namespace {

constexpr const char* name = "Mia";

// What was told in a room, the latest last.
std::string KeyOf(const DecoratingScene& room) {
  return Concat("told/", room.roomName());
}

std::vector<std::string> Told(const DecoratingScene& room) {
  std::vector<std::string> told;
  std::istringstream lines(Preferences::GetText(KeyOf(room)));
  for (std::string line; std::getline(lines, line);) told.push_back(line);
  return told;
}

void Remember(const DecoratingScene& room, const std::string& told) {
  std::string lines;
  for (const std::string& line : Told(room)) {
    if (line != told) lines += line + "\n";
  }
  Preferences::SetText(KeyOf(room), lines + told);
}

AnimationSequence Doing(std::vector<AnimationBeats::Beat> beats) {
  return AnimationSequence::FromBeats({.beats = std::move(beats)}, *Assets::Load<Model>("mia"));
}

}  // namespace

void RoomCompany::MoveIn(DecoratingScene& room) {
  life_.Stop();
  speachBubblePool.Clear();
  speachBubblePool.HideNotUsed();
  bubbles_.clear();
  room_ = &room;
  scene_ = nullptr;
  player_ = nullptr;
  Model* model = Assets::Load<Model>("mia");
  const auto file = RoomFile::Read(room.roomName());
  if (!DecoratingSceneConfig::instance()->animationsEnabled || !model || !file) return;
  auto* scene = room.object().Add<RoomCharacterScene>();
  if (!scene->Init(room)) return;
  scene_ = scene;
  player_ = room.object().Add<CharacterAnimationPlayer>();
  auto* avatar = scene->AddCharacter(name, model)->object().Add<CharacterAvatar>();
  avatar->scene = scene;
  player_->avatars = {avatar};
  sequences_ = SequencesOf(*file, *model);
  scene->ShowCharacters(false, true);
  bought_.clear();
}

// What she does.

void RoomCompany::Welcome() {
  if (!scene_) return;
  isFree_ = false;
  player_->Stop();
  player_->GetAvatar(name)->Place(*scene_->SpotBefore("you"));
  scene_->ShowCharacters(true);
  life_.Start(Live(true));
}

void RoomCompany::GoOn() {
  aspectBars->AnimateHide();
  if (!scene_) return;
  isFree_ = true;
  scene_->ShowCharacters(true);
  if (!life_ || !bought_.empty()) life_.Start(Live(false));
}

void RoomCompany::StepAside() {
  if (!scene_) return;
  isFree_ = false;
  scene_->ShowCharacters(false);
}

void RoomCompany::TryOut(const std::string& thing) {
  bought_ = thing;
}

void RoomCompany::Cheer() {
  aspectBars->AnimateShow();
  if (!scene_) return;
  player_->Stop();
  player_->GetAvatar(name)->Place(*scene_->SpotBefore("you"));
  scene_->ShowCharacters(true);
  hasTime_ = false;
  life_.Start(Play(Doing({{.play = "Cheer", .seconds = 60}})));
}

void RoomCompany::WakeUp() {
  if (!player_ || !player_->GetAvatar(name)->isAsleep()) return;
  player_->Stop();
  life_.Start(Rest());
}

bool RoomCompany::Touch(Vector2 psdPosition) {
  if (!scene_ || scene_->characterAlpha() == 0) return false;
  if (!SeenAt(*player_->GetAvatar(name)).Contains(psdPosition)) return false;
  if (hasTime_) life_.Start(Respond());
  return true;
}

// She begins when she is seen.
Steps RoomCompany::Live(bool greets) {
  hasTime_ = false;
  co_await NextFrame{};
  if (greets)
    co_await Play(AnimationSequence::FromBeats(DecoratingSceneConfig::instance()->greeting,
                                               *Assets::Load<Model>("mia")));
  while (!isFree_) co_await NextFrame{};
  const auto opening =
      std::ranges::find(sequences_, std::exchange(bought_, ""), &AnimationSequence::openAnimationFor);
  if (const auto* next = opening != sequences_.end() && !opening->openAnimationFor.empty() ? &*opening
                         : greets                                                          ? NextToTell()
                                                                                           : nullptr) {
    if (next->openAnimationFor.empty()) Remember(*room_, next->name);
    co_await Play(*next);
  }
  co_await BeQuiet();
}

Steps RoomCompany::Respond() {
  hasTime_ = false;
  co_await Play(Doing({{.play = player_->GetAvatar(name)->isSitting() ? "Bounce" : "Cheer"}}));
  co_await BeQuiet();
}

Steps RoomCompany::BeQuiet() {
  hasTime_ = true;
  co_await Seconds{quietTime};
  co_await Rest();
}

Steps RoomCompany::Rest() {
  const std::string seat = BestSeat();
  if (seat.empty()) co_return;  // she stays as she is
  co_await Play(Doing({{.goTo = seat, .sits = true}, {.lookAt = "you", .seconds = wakeTime}}));
  while (true) co_await Play(Doing({{.play = "Sleep", .seconds = 60}}));
}

Steps RoomCompany::Play(AnimationSequence sequence) {
  Answer<> over;
  player_->Play(std::move(sequence), over);
  co_await over;
}

const AnimationSequence* RoomCompany::NextToTell() const {
  const auto told = Told(*room_);
  const AnimationSequence* next = nullptr;
  auto longestAgo = told.end();
  for (const AnimationSequence& sequence : sequences_) {
    if (!sequence.isAvailable(*room_)) continue;
    const auto last = std::ranges::find(told, sequence.name);
    if (last == told.end()) return &sequence;  // never
    if (next && last > longestAgo) continue;
    next = &sequence;
    longestAgo = last;
  }
  return next;
}

std::string RoomCompany::BestSeat() const {
  for (const std::string& seat : DecoratingSceneConfig::instance()->seats) {
    if (scene_->SeatOn(seat)) return seat;
  }
  return "";
}

void RoomCompany::OnFrame() {
  if (!scene_) return;
  const bool isCovered = !IsTopScreen(this);
  if (!isFree_ || isCovered) WakeUp();  // a touch has opened what is in front of her
  scene_->isPaused = scene_->characterAlpha() == 0 || (isFree_ && isCovered);
  if (!scene_->isPaused) life_.Advance(Clock::FrameTime());
}

// Her words.

void RoomCompany::OnSettled() {
  if (!scene_) return;
  for (CharacterAvatar* avatar : player_->avatars) {
    const bool isHeard = isFree_ && !scene_->isPaused && room_->object().active();
    const Rect seen = SeenAt(*avatar);
    const Vector2 low(room_->PSDToWorldPoint(Vector3(seen.Min(), 0)));
    const Vector2 high(room_->PSDToWorldPoint(Vector3(seen.Max(), 0)));
    GetSpeachBubble(*avatar)->Show(isHeard ? avatar->words : "",
                                   {low.x, low.y, high.x - low.x, high.y - low.y}, object());
  }
}

// From her ears to her feet.
Rect RoomCompany::SeenAt(const CharacterAvatar& avatar) const {
  const Vector3 ears = scene_->WorldToScreenPoint(avatar.bubblePosition());
  const Vector3 feet = scene_->WorldToScreenPoint(avatar.transform().Position());
  const float height = ears.y - feet.y, width = height / 2;
  return {ears.x - width / 2, feet.y - static_cast<float>(room_->config.height), width, height};
}

CharacterSpeachBubble* RoomCompany::GetSpeachBubble(CharacterAvatar& avatar) {
  for (CharacterSpeachBubble* bubble : bubbles_) {
    if (bubble->avatar == &avatar) return bubble;
  }
  auto* bubble = speachBubblePool.Next<CharacterSpeachBubble>();
  bubble->avatar = &avatar;
  bubbles_.push_back(bubble);
  return bubble;
}
