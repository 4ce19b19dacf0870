#include "engine/scene/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"

namespace engine {
namespace {

// The floats that a path such as "offset.y" names in a component, and their count.
float* FindFloats(Component& component, std::string_view path, int& count) {
  auto& type = component.type();
  size_t point = path.rfind('.');
  if (auto* field = type.fields.Find(path))
    return field->type->AsFloats(field->In(type.Record(&component)), count);
  if (point == path.npos || point + 2 != path.size()) return nullptr;

  auto* field = type.fields.Find(path.substr(0, point));
  float* floats = field ? field->type->AsFloats(field->In(type.Record(&component)), count) : nullptr;
  size_t part = std::string_view("xyzwrgba").find(path.back()) % 4;
  if (!floats || static_cast<int>(part) >= count) return nullptr;
  count = 1;
  return floats + part;
}

}  // namespace

// Finds the fields of all states once, with their authored values.
void Animator::Bind() {
  if (!bound_.empty() || !animation) return;
  for (auto& state : animation->states) {
    for (auto& track : state.tracks) {
      if (std::ranges::find(bound_, track.field, &Bound::field) != bound_.end()) continue;
      size_t slash = track.field.rfind('/');
      Object* target = slash == std::string::npos ? &object() : object().Find(track.field.substr(0, slash));
      std::string_view rest =
          std::string_view(track.field).substr(slash == std::string::npos ? 0 : slash + 1);

      Bound bound{.field = track.field};
      for (Component* component : target ? target->components() : std::vector<Component*>{}) {
        const std::string& name = component->type().name;
        if (!rest.starts_with(name + ".")) continue;
        bound.first = FindFloats(*component, rest.substr(name.size() + 1), bound.count);
        if (bound.first) bound.component = component;
      }
      if (!bound.first) {
        Log::Error(animation->name(), ": ", object().Path(), " has no number \"", track.field,
                   "\" to animate");
        continue;
      }
      std::copy_n(bound.first, bound.count, bound.authored);
      bound_.push_back(bound);
    }
    for (auto& event : state.events) {
      if (std::ranges::any_of(object().components(),
                              [&](Component* c) { return c->type().Find(event.call); }))
        continue;
      Log::Error(animation->name(), ": ", object().Path(), " has no ", event.call, " to call");
    }
  }
}

void Animator::OnEnabled() {
  Bind();
  if (animation && !animation->states.empty()) Enter(&animation->states.front());
  wait_ = delay;
}

void Animator::Enter(const Animation::State* state) {
  state_ = state;
  time_ = wait_ = 0;
  fresh_ = true;
  stopped_ = false;
  Write();
}

void Animator::Play(const std::string& name) {
  const Animation::State* state = animation ? animation->Find(name) : nullptr;
  if (!state) return Log::Warning(object().Path(), " has no animation state \"", name, "\"");
  if (enabled()) Enter(state);
}

void Animator::Fire(const std::string& name) {
  if (animation) {
    auto trigger = std::ranges::find(animation->triggers, name, &Animation::Trigger::name);
    if (trigger != animation->triggers.end()) return Play(trigger->state);
  }
  Log::Warning(object().Path(), " has no animation trigger \"", name, "\"");
}

void Animator::Stop() {
  stopped_ = true;
}

const std::string& Animator::state() const {
  static const std::string none;
  return state_ ? state_->name : none;
}

float Animator::normalizedTime() const {
  if (!state_) return 0;
  return state_->duration > 0 ? static_cast<float>(time_ / state_->duration) : 1;
}

void Animator::OnAnimate() {
  if (!state_ || stopped_) return;
  const float passed = unscaledTime ? Clock::UnscaledFrameTime() : Clock::FrameTime();
  if (wait_ > 0) {
    wait_ -= passed;
    return;
  }
  double from = time_;
  const bool isFirst = std::exchange(fresh_, false);
  if (!isFirst) time_ += passed;
  if (isFirst || Clock::IsDue(state_->rate)) Write();

  const Animation::State* playing = state_;
  CallEvents(from, time_);
  if (state_ != playing || !enabled() || playing->next.empty() || time_ < playing->duration) return;
  Play(playing->next);
}

// Fields that only other states animate return to their authored values. A component is told only when a
// state begins or a value has changed, since it is then redrawn: an ended animation costs nothing.
void Animator::Write() {
  auto time =
      static_cast<float>(state_->loop && state_->duration > 0 ? std::fmod(time_, state_->duration) : time_);
  for (Bound& bound : bound_) {
    if (!bound.component) continue;
    auto track = std::ranges::find(state_->tracks, bound.field, &Animation::Track::field);
    for (int i = 0; i < bound.count; ++i) {
      float value = bound.authored[i];
      if (track != state_->tracks.end()) value = track->curve.Evaluate(time) + (track->relative ? value : 0);
      bound.changed |= std::exchange(bound.first[i], value) != value;
    }
  }
  Component* last = nullptr;
  for (Bound& bound : bound_) {
    const bool isNews = std::exchange(bound.changed, false) || fresh_;
    if (!isNews || bound.component == last) continue;  // fields of one component are mostly adjacent
    last = bound.component;
    if (last) last->OnAnimated();
  }
}

void Animator::CallEvents(double from, double to) {
  const Animation::State* playing = state_;
  for (auto& event : playing->events) {
    double at = event.time;
    if (playing->loop && playing->duration > 0)
      at += std::ceil((from - at) / playing->duration) * playing->duration;
    bool now = at >= from && at < to;
    if (!now) continue;
    for (Component* component : std::vector(object().components())) {
      auto* operation = component->enabled() ? component->type().Find(event.call) : nullptr;
      if (operation) operation->run(*component, event.argument);
    }
    if (state_ != playing || !enabled()) return;
  }
}

}  // namespace engine
