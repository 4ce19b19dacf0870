#include "game/rooms/character/AnimationSequence.h"

#include <algorithm>

#include "engine/base/Condition.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"
#include "engine/model/Model.h"
#include "game/core/Localization.h"
#include "game/rooms/scene/DecoratingScene.h"
#include "game/rooms/scene/DecoratingSceneConfig.h"
#include "game/rooms/scene/RoomFile.h"

namespace {

constexpr float headIsAhead = 0.15f;   // seconds before the body follows
constexpr float betweenBeats = 0.5f;   // seconds that a pose is held
constexpr float glance = 1.2f;         // seconds; she looks at what she speaks of, then at the player
constexpr float toOpenABubble = 1.5f;  // seconds; those for each letter are added
constexpr float toReadALetter = 0.05f;

float TimeToRead(const std::string& words) {
  const auto letters = FromUtf8(Orvane::Utils::Localization::GetTranslation(words)).size();
  return toOpenABubble + toReadALetter * static_cast<float>(letters);
}

CharacterAnimation Going(const AnimationBeats::Beat& beat) {
  return {.animationParts = {{.duration = headIsAhead}, {.goTo = beat.goTo, .sits = beat.sits}},
          .lookAnimations = {{LookAt::ObjectInRoom, beat.goTo}}};
}

CharacterAnimation Acting(const AnimationBeats::Beat& beat) {
  CharacterAnimation acting;
  const auto* model = Assets::Load<Model>(InLowerCase(beat.character));
  const Model::Move* move = model ? model->FindMove(beat.play) : nullptr;
  const float reading = beat.say.empty() ? 0 : TimeToRead(beat.say);
  const float seconds = beat.seconds > 0 ? beat.seconds : move ? move->duration : 0;
  const std::string lookAt = beat.lookAt.empty() ? "you" : beat.lookAt;
  acting.animationParts = {{.duration = headIsAhead}, {}, {.property = beat.play, .duration = seconds}};
  (beat.play == "Point" ? acting.animationParts[1].pointAt : acting.animationParts[1].turnTo) = lookAt;
  if (!beat.say.empty()) acting.textAnimations = {{{}, headIsAhead}, {beat.say, reading}};
  acting.lookAnimations = {{LookAt::ObjectInRoom, lookAt}};
  if (reading > glance && lookAt != "you") {
    acting.lookAnimations.back().duration = glance;
    acting.lookAnimations.push_back({LookAt::ObjectInRoom, "you"});
  }
  return acting;
}

void Replace(std::string& name, const std::string& thing) {
  if (name == "thing") name = thing;
}

}  // namespace

bool AnimationSequence::isAvailable(const DecoratingScene& scene) const {
  if (expressionString.empty()) return false;
  const auto ask = [&](bool (*question)(GraphicsSceneConfig::VisualObject&, const DecoratingScene&)) {
    return [&scene, question](const std::string& name) {
      VisualObjectBehaviour* thing = scene.GetBehaviour(name);
      return thing && question(thing->visualObject, scene);
    };
  };
  try {
    return Condition::IsTrue(
        expressionString,
        {{"o", ask([](auto& thing, auto&) { return thing.isOwned(); })},
         {"u", ask([](auto& thing, auto& in) { return thing.IsUnlocked(in) && !thing.isOwned(); })}});
  } catch (const std::exception& mistake) {
    Log::Info("Problem with expression ", expressionString, "\n", mistake.what());
    return false;
  }
}

AnimationSequence AnimationSequence::FromBeats(const AnimationBeats::Sequence& beats,
                                               const std::string& thing, const std::string& words) {
  AnimationSequence sequence{.name = beats.animationName,
                             .expressionString = beats.expressionString,
                             .leaveAfterInit = beats.leaveAfterInit};
  for (AnimationBeats::Beat beat : beats.beats) {
    Replace(beat.goTo, thing);
    Replace(beat.lookAt, thing);
    if (beat.say == "words") beat.say = words;
    if (!beat.meanwhile || sequence.beats.empty()) sequence.beats.emplace_back();
    auto& characters = sequence.beats.back().characters;
    auto script = std::ranges::find(characters, beat.character, &CharacterAnimationSequence::characterName);
    if (script == characters.end()) script = characters.insert(script, {.characterName = beat.character});
    auto& lines = script->animationLines;
    float pause = sequence.beats.size() == 1 && lines.empty() ? 0 : betweenBeats;
    const auto add = [&](CharacterAnimation animation) {
      lines.push_back({std::exchange(pause, 0), std::move(animation)});
    };
    if (!beat.goTo.empty()) add(Going(beat));
    if (!beat.play.empty() || !beat.say.empty() || beat.seconds > 0) add(Acting(beat));
    if (beat.leaves) add({.animationParts = {{.leaves = true}}});
  }
  return sequence;
}

std::vector<AnimationSequence> SequencesOf(const RoomFile& room) {
  std::vector<AnimationSequence> sequences;
  const auto add = [&](const AnimationBeats::Sequence& beats, const std::string& opened) {
    sequences.push_back(AnimationSequence::FromBeats(beats, opened));
    sequences.back().openAnimationFor = opened;
  };
  const auto isFor = [](const std::string& thing) {
    return [&thing](const AnimationBeats::Sequence& beats) {
      return std::ranges::find(beats.openAnimationFor, thing) != beats.openAnimationFor.end();
    };
  };
  auto* common = DecoratingSceneConfig::instance();
  for (const auto& group : room.AllGroups()) {
    for (const RoomFile::Item& item : group.items) {
      if (!item.wish.empty()) {
        sequences.push_back(AnimationSequence::FromBeats(common->wish, item.name, item.wish));
        sequences.back().name = Concat("wish for ", item.name);
        sequences.back().expressionString = Concat("u('", InLowerCase(item.name), "')");
      }
      if (std::ranges::any_of(room.scenes, isFor(item.name))) continue;
      for (const AnimationBeats::Sequence& beats : common->beatsSequences) {
        if (isFor(item.name)(beats)) add(beats, item.name);
      }
    }
  }
  for (const AnimationBeats::Sequence& beats : room.scenes) {
    if (beats.openAnimationFor.empty()) add(beats, "");
    for (const std::string& thing : beats.openAnimationFor) add(beats, thing);
  }
  return sequences;
}
