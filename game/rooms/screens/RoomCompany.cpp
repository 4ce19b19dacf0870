#include "game/rooms/screens/RoomCompany.h"

#include <sstream>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/base/Unicode.h"
#include "engine/steps/Answer.h"
#include "engine/store/Preferences.h"
#include "game/rooms/scene/DecoratingSceneConfig.h"
#include "game/rooms/scene/RoomFile.h"
#include "game/shell/NavigationManager.h"

namespace {

constexpr const char* name = "Mia";
Static<std::string> sceneToTry;

// What Mia has told in a room, the latest last.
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
  return AnimationSequence::FromBeats({.beats = std::move(beats)});
}

// Mia is the first.
std::vector<std::string> PeopleOf(const RoomFile& room) {
  std::vector<std::string> people{name};
  for (const AnimationBeats::Sequence& scene : room.scenes) {
    for (const AnimationBeats::Beat& beat : scene.beats) {
      if (std::ranges::find(people, beat.character) == people.end()) people.push_back(beat.character);
    }
  }
  return people;
}

bool AreReady(const std::vector<std::string>& people) {
  return std::ranges::count_if(people, [](auto& who) { return !Model::IsReady(InLowerCase(who)); }) == 0;
}

}  // namespace

void RoomCompany::PlayWithSetup(const std::string& scene) {
  *sceneToTry = scene;
}

bool RoomCompany::isTrying() const {
  return !sceneToTry->empty();
}

Steps RoomCompany::MoveIn(Ref<DecoratingScene> room) {
  life_.Stop();
  speachBubblePool.Clear();
  speachBubblePool.HideNotUsed();
  bubbles_.clear();
  room_ = room;
  scene_ = nullptr;
  player_ = nullptr;
  bought_.clear();
  const auto file = RoomFile::Read(room->roomName());
  if (!DecoratingSceneConfig::instance()->animationsEnabled || !file) co_return;
  const auto people = PeopleOf(*file);
  while (!AreReady(people)) co_await NextFrame{};
  if (!room || !Assets::Load<Model>(InLowerCase(name))) co_return;
  auto* scene = room->object().Add<RoomCharacterScene>();
  if (!scene->Init(*room)) co_return;
  scene->markers = file->markers;
  scene_ = scene;
  player_ = room->object().Add<CharacterAnimationPlayer>();
  for (const std::string& who : people) {
    auto* model = Assets::Load<Model>(InLowerCase(who));
    if (!model) continue;
    auto* avatar = scene->AddCharacter(who, model)->object().Add<CharacterAvatar>();
    avatar->scene = scene;
    player_->avatars.push_back(avatar);
  }
  sequences_ = SequencesOf(*file);
  scene->ShowCharacters(false, true);
}

// What she does.

void RoomCompany::Welcome() {
  if (!scene_) return;
  isFree_ = false;
  player_->Stop();
  player_->GetAvatar(name)->Place(*scene_->SpotBefore("you"));
  scene_->picture->Redraw();  // at rest, it would show her old place for another moment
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
  SendGuestsHome(true);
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
  const CharacterAvatar* touched = nullptr;
  float nearest = INFINITY;  // the one in front counts
  for (const CharacterAvatar* avatar : player_->avatars) {
    const float distance = scene_->WorldToScreenPoint(avatar->transform().Position()).z;
    if (!avatar->isHere() || distance > nearest || !SeenAt(*avatar).Contains(psdPosition)) continue;
    touched = avatar;
    nearest = distance;
  }
  if (touched && hasTime_) life_.Start(Respond(touched->object().name));
  return touched;
}

// Begins once the characters are visible.
Steps RoomCompany::Live(bool greets) {
  hasTime_ = false;
  SendGuestsHome(true);
  co_await NextFrame{};
  if (greets && !isTrying())
    co_await Play(AnimationSequence::FromBeats(DecoratingSceneConfig::instance()->greeting));
  while (!isFree_) co_await NextFrame{};
  if (const auto* next = NextToPlay(greets)) {
    if (!next->expressionString.empty()) Remember(*room_, next->name);
    co_await Play(*next);
    sceneToTry->clear();
    if (!next->leaveAfterInit) SendGuestsHome(false);
  }
  co_await BeQuiet();
}

void RoomCompany::SendGuestsHome(bool atOnce) {
  for (CharacterAvatar* avatar : player_->avatars) {
    if (!avatar->isHere() || avatar->object().name == name) continue;
    atOnce ? avatar->object().SetActive(false) : avatar->Leave();
  }
}

Steps RoomCompany::Respond(std::string who) {
  hasTime_ = false;
  co_await Play(
      Doing({{.character = who, .play = player_->GetAvatar(who)->isSitting() ? "Bounce" : "Cheer"}}));
  co_await BeQuiet();
}

Steps RoomCompany::BeQuiet() {
  CharacterAvatar& mia = *player_->GetAvatar(name);
  if (!mia.isHere()) mia.Come("you", false);  // she lives here, even if she left in the scene
  hasTime_ = true;
  co_await Seconds{quietTime};
  co_await Rest();
}

Steps RoomCompany::Rest() {
  const std::string seat = BestSeat();
  if (seat.empty()) co_return;  // no seat is free: she stays as she is
  co_await Play(Doing({{.goTo = seat, .sits = true}, {.lookAt = "you", .seconds = wakeTime}}));
  while (true) co_await Play(Doing({{.play = "Sleep", .seconds = 60}}));
}

Steps RoomCompany::Play(AnimationSequence sequence) {
  Answer<> over;
  player_->Play(std::move(sequence), over);
  co_await over;
}

const AnimationSequence* RoomCompany::NextToPlay(bool greets) {
  const auto find = [this](const std::string& wanted, std::string AnimationSequence::*field) {
    const auto found = std::ranges::find(sequences_, wanted, field);
    return wanted.empty() || found == sequences_.end() ? nullptr : &*found;
  };
  if (const auto* opening = find(std::exchange(bought_, ""), &AnimationSequence::openAnimationFor))
    return opening;
  if (const auto* tried = find(*sceneToTry, &AnimationSequence::name)) return tried;
  return greets ? NextToTell() : nullptr;
}

const AnimationSequence* RoomCompany::NextToTell() const {
  const auto told = Told(*room_);
  const AnimationSequence* next = nullptr;
  auto longestAgo = told.end();
  for (const AnimationSequence& sequence : sequences_) {
    if (!sequence.isAvailable(*room_)) continue;
    const auto last = std::ranges::find(told, sequence.name);
    if (last == told.end()) return &sequence;  // never told
    if (next && last > longestAgo) continue;
    next = &sequence;
    longestAgo = last;
  }
  return next;
}

std::string RoomCompany::BestSeat() const {
  for (const std::string& seat : DecoratingSceneConfig::instance()->seats) {
    if (player_->GetAvatar(name)->FreeSeat(seat)) return seat;
  }
  return "";
}

void RoomCompany::OnFrame() {
  if (!scene_) return;
  const bool isCovered = !IsTopScreen(this);
  if (!isFree_ || isCovered) WakeUp();  // the player has touched something else
  scene_->isPaused = scene_->characterAlpha() == 0 || (isFree_ && isCovered);
  if (!scene_->isPaused) life_.Advance(Clock::FrameTime());
}

// Her words.

void RoomCompany::OnSettled() {
  if (!scene_) return;
  const bool isHeard = isFree_ && !scene_->isPaused && room_->object().active() && !room_->isZooming();
  std::vector<Rect> people;
  for (CharacterAvatar* avatar : player_->avatars) {
    if (avatar->isHere()) people.push_back(OnScreen(*avatar));
  }
  for (CharacterAvatar* avatar : player_->avatars)
    GetSpeachBubble(*avatar)->Show(isHeard ? avatar->words : "", OnScreen(*avatar), people, object());
}

Rect RoomCompany::OnScreen(const CharacterAvatar& avatar) const {
  const Rect seen = SeenAt(avatar);
  const Vector2 low(room_->PSDToWorldPoint(Vector3(seen.Min(), 0)));
  const Vector2 high(room_->PSDToWorldPoint(Vector3(seen.Max(), 0)));
  return {low.x, low.y, high.x - low.x, high.y - low.y};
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
