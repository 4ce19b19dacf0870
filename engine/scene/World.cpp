#include "engine/scene/World.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/scene/Animator.h"
#include "engine/scene/FrameList.h"
#include "engine/scene/Guard.h"
#include "engine/scene/RunningSteps.h"
#include "engine/scene/SceneReader.h"
#include "engine/scene/Screen.h"

namespace engine {

struct World::State {
  struct Incoming {
    std::shared_ptr<SceneLoading> answer;
    std::unique_ptr<SceneReader> reader;
    Load how;
  };

  std::vector<std::unique_ptr<Scene>> scenes;  // the scene of kept objects comes first
  std::vector<Incoming> incoming;
  std::vector<Component*> starting;  // nullptr where a component was disabled before it was started
  FrameList frame{&Component::framePlace_}, animated{&Component::animatedPlace_},
      lateFrame{&Component::lateFramePlace_}, settled{&Component::settledPlace_};
  RunningSteps running;
  std::vector<Object*> buried;
  std::vector<std::unique_ptr<Scene>> buriedScenes;
  std::vector<Ref<Object>> destroyLater;
  uint32_t structure = 1;
  int pauses = 0;
  bool authoring = false;
};

namespace {

constexpr int objectsPerFrame = 200;  // while a scene is built behind a progress bar
constexpr float readyToLive = 0.9f;
const std::string keptObjects = "(kept)";

void ListActive(Object& object, std::vector<Component*>& components) {
  for (Component* component : object.components()) components.push_back(component);
  for (Object* child : object.children()) {
    if (child->active()) ListActive(*child, components);
  }
}

}  // namespace

World::State& World::state() {
  static Static<State> state;
  [[maybe_unused]] static const bool once = (Statics::BeforeReset(Statics::Objects, Clear), true);
  return *state;
}

bool World::authoring() {
  return state().authoring;
}
void World::SetAuthoring(bool authoring) {
  state().authoring = authoring;
}
uint32_t World::structure() {
  return state().structure;
}
void World::Changed() {
  ++state().structure;
}

std::vector<Scene*> World::Scenes() {
  std::vector<Scene*> scenes;
  for (auto& scene : state().scenes) scenes.push_back(scene.get());
  return scenes;
}

Object* World::Create(std::string name, Object* parent, bool rect) {
  if (parent) return parent->scene()->Create(std::move(name), parent, rect);
  auto& scenes = state().scenes;
  if (scenes.empty() || (scenes.back()->name == keptObjects && scenes.back()->live())) {
    Enter(std::make_unique<Scene>(""), Load::Beside);
  }
  return scenes.back()->Create(std::move(name), nullptr, rect);
}

Object* World::Find(std::string_view path) {
  for (auto& scene : state().scenes) {
    if (Object* found = scene->Find(path)) return found;
  }
  return nullptr;
}

void World::Keep(Object& object) {
  if (!object.Alive()) return;
  auto& scenes = state().scenes;
  if (scenes.empty() || scenes.front()->name != keptObjects) {
    auto kept = std::make_unique<Scene>(keptObjects);
    kept->live_ = true;
    scenes.insert(scenes.begin(), std::move(kept));
  }
  object.SetParent(nullptr);
  std::erase(object.scene_->objects_, &object);
  Scene* kept = scenes.front().get();
  object.MoveTo(kept);
  kept->objects_.push_back(&object);
  Changed();
}

// All OnCreated calls come before the first OnEnabled. A component that another one switches off during
// creation is therefore never enabled.
void World::Activate(const std::vector<Object*>& tops) {
  Changed();
  std::vector<Component*> components;
  auto markActive = [](auto& self, Object& object) -> void {
    object.active_ = true;
    for (Object* child : object.children_) {
      if (child->activeSelf_) self(self, *child);
    }
  };
  for (Object* top : tops) {
    markActive(markActive, *top);
    ListActive(*top, components);
  }
  for (Component* component : components) CallCreated(*component);
  // Components that animate others come first, so that the rest find everything in its initial state.
  for (Component* component : components) {
    if (component->type().traits & Component::HasAnimate) Enable(*component);
  }
  for (Component* component : components) Enable(*component);
}

void World::CallCreated(Component& component) {
  if (component.created_ || component.creating_ || !component.Alive() || !component.object().active()) return;
  component.creating_ = true;
  Guard(component, [&] { component.OnCreated(); });
  component.created_ = component.Alive();  // one that destroyed itself gets no further call
}

void World::Enable(Component& component) {
  if (component.enabled_ || !component.created_ || !component.Alive() || !component.object().active()) return;
  State& s = state();
  component.enabled_ = true;
  int calls = component.type().traits;
  if (!(calls & Component::HasStarted)) component.started_ = true;
  if (!component.started_) s.starting.push_back(&component);
  if (calls & Component::HasFrame || component.runners_) s.frame.Add(component);
  if (calls & Component::HasAnimate) s.animated.Add(component);
  if (calls & Component::HasLateFrame) s.lateFrame.Add(component);
  if (calls & Component::HasSettled) s.settled.Add(component);
  Guard(component, [&] { component.OnEnabled(); });
}

void World::Deactivate(Object& top) {
  Changed();
  std::vector<Component*> components;
  ListActive(top, components);
  auto markInactive = [](auto& self, Object& object) -> void {
    object.active_ = false;
    for (Object* child : object.children_) {
      if (child->active_) self(self, *child);
    }
  };
  markInactive(markInactive, top);
  for (Component* component : components) {
    if (!component->object().active()) Disable(*component);
  }
}

void World::Disable(Component& component) {
  component.StopRunning();  // OnCreated may have started sequences in a component that was never enabled
  if (!component.enabled_) return;
  State& s = state();
  component.enabled_ = false;
  if (!component.started_) std::ranges::replace(s.starting, &component, nullptr);
  s.frame.Remove(component);
  s.animated.Remove(component);
  s.lateFrame.Remove(component);
  s.settled.Remove(component);
  Guard(component, [&] { component.OnDisabled(); });
}

void World::Finish(Component& component) {
  if (!component.created_) return;
  Guard(component, [&] { component.OnDestroyed(); });
}

void World::Bury(Object* object) {
  state().buried.push_back(object);
  Changed();
}

void World::DestroyLater(Object& object) {
  state().destroyLater.push_back(&object);
}

void World::FreeDestroyed() {
  State& s = state();
  for (auto& object : std::exchange(s.destroyLater, {})) {
    if (object) object->Destroy();
  }
  for (Object* object : std::exchange(s.buried, {})) delete object;
  s.buriedScenes.clear();
}

Scene* World::Enter(std::unique_ptr<Scene> entering, Load how) {
  std::vector<Scene*> before = Scenes();
  // The new scene is added before the old ones are removed, since objects created meanwhile belong to it.
  Scene* scene = state().scenes.emplace_back(std::move(entering)).get();
  for (Scene* old : before) {
    if (how == Load::Alone && old->name != keptObjects) Remove(old);
  }
  scene->live_ = true;
  std::vector<Object*> tops;
  for (Object* object : scene->objects_) {
    object->transform().Changed();  // the screen may have changed since the scene was read
    if (object->activeSelf_) tops.push_back(object);
  }
  Activate(tops);
  return scene;
}

void World::Remove(Scene* scene) {
  scene->live_ = false;  // nothing in it comes to life any more
  for (Object* object : std::vector(scene->objects_)) {
    if (object->scene_ == scene) object->Destroy();
  }
  // The scene is freed later: the call may come from one of its own objects.
  auto& scenes = state().scenes;
  auto held = std::ranges::find(scenes, scene, [](auto& s) { return s.get(); });
  if (held == scenes.end()) return;
  state().buriedScenes.push_back(std::move(*held));
  scenes.erase(held);
}

std::shared_ptr<SceneLoading> World::LoadInBackground(const std::string& name, Load how) {
  auto answer = std::make_shared<SceneLoading>();
  state().incoming.push_back({answer, std::make_unique<SceneReader>(name), how});
  return answer;
}

Scene* World::LoadNow(const std::string& name, Load how) {
  SceneReader reader(name);
  while (reader.Build(objectsPerFrame)) {
  }
  auto scene = reader.Take();
  return scene ? Enter(std::move(scene), how) : nullptr;
}

void World::Unload(const std::string& name) {
  for (Scene* scene : Scenes()) {
    if (scene->name == name) return Remove(scene);
  }
}

void World::BeginFrame() {
  auto& incoming = state().incoming;
  std::erase_if(incoming, [](const State::Incoming& scene) { return scene.answer->isGivenUp_; });
  for (size_t i = 0; i < incoming.size();) {
    SceneLoading& answer = *incoming[i].answer;
    SceneReader& reader = *incoming[i].reader;
    bool building = reader.Build(objectsPerFrame);
    answer.progress_ = std::max(answer.progress_, readyToLive * reader.progress());
    if (building || !(answer.allowActivation || reader.failed())) {
      ++i;
      continue;
    }
    State::Incoming ready = std::move(incoming[i]);
    incoming.erase(incoming.begin() + static_cast<ptrdiff_t>(i));
    auto scene = ready.reader->Take();
    answer.failed_ = !scene;
    if (scene) Enter(std::move(scene), ready.how);
    answer.progress_ = 1;
    answer.done_ = true;
  }
}

void World::RunFrame() {
  State& s = state();
  for (size_t i = 0; i < s.starting.size(); ++i) {  // OnStarted may add more
    Component* component = s.starting[i];
    if (!component) continue;
    component->started_ = true;
    Guard(*component, [&] { component->OnStarted(); });
  }
  s.starting.clear();

  s.frame.Each([](Component& component) {
    component.OnFrame();
    for (Runner* runner = component.runners_; runner && component.enabled_; runner = runner->next_)
      runner->Advance(Clock::FrameTime());
  });
  s.running.Advance(false);
  s.animated.Each([](Component& component) { component.OnAnimate(); });
  s.lateFrame.Each([](Component& component) { component.OnLateFrame(); });
  s.settled.Each([](Component& component) { component.OnSettled(); });
}

void World::EndFrame() {
  state().running.Advance(true);
}

void World::TellPaused(bool paused) {
  int& pauses = state().pauses;
  if (!paused && pauses == 0) return;
  pauses += paused ? 1 : -1;
  if (pauses != (paused ? 1 : 0)) return;
  Tell([&](Component& component) { component.OnAppPaused(paused); });
}

void World::TellFocused(bool focused) {
  Tell([&](Component& component) { component.OnAppFocused(focused); });
}

void World::TellScreenChanged() {
  for (Scene* scene : Scenes()) {
    for (Object* object : scene->objects_) object->transform().Changed();
  }
  Tell([](Component& component) { component.OnScreenChanged(); });
}

template <class Call>
void World::Tell(Call call) {
  std::vector<Component*> components;
  for (Scene* scene : Scenes()) {
    for (Object* object : scene->objects_) {
      if (object->active_) ListActive(*object, components);
    }
  }
  for (Component* component : components) {
    if (component->enabled_) Guard(*component, [&] { call(*component); });
  }
}

// Kept objects are removed last: many are services that other objects still call while they are destroyed.
void World::Clear() {
  state().incoming.clear();
  std::vector<Scene*> scenes = Scenes();
  for (size_t i = scenes.size(); i-- > 0;) Remove(scenes[i]);
  FreeDestroyed();
}

void Component::Run(Steps steps) {
  if (!object().active()) return;
  runs_ = true;
  World::state().running.Start(*this, std::move(steps));
}

void Component::StopRunning() {
  if (std::exchange(runs_, false)) World::state().running.Stop(*this);
}

void RegisterScene() {
  Register<Animation>();
  Register<Animator>();
  Register<ScreenSides>();
}

}  // namespace engine
