#include "game/rooms/scene/DecoratingScene.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Unicode.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Screen.h"
#include "game/match3/tuning/Eased.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/persistence/SavedTogether.h"
#include "game/rooms/scene/RoomFile.h"

using QvMatch3::Match3Settings;

namespace {

constexpr int inFrontOfVeil = 2 * GraphicsSceneConfig::lightDepth;

// Pixels. Nobody sees a shorter step, and a sensor that lies still never says as much, whatever its noise.
constexpr float leastDrift = 0.5f;

}  // namespace

void DecoratingScene::Build(const std::string& roomName, const RoomFile& file, GraphicsSceneConfig plan) {
  object().name = roomName;
  backgroundColor = file.backgroundColor;
  config = std::move(plan);
  for (const RoomFile::Group& group : file.groups) {
    groupDefinitions.push_back({.groupIndex = static_cast<int>(groupDefinitions.size()),
                                .title = group.title,
                                .toSayAfterGroupCompletes = group.says});
  }
  for (const GraphicsSceneConfig::VisualObject& thing : config.objects) {
    auto* behaviour = World::Create(thing.name, &offsetTransform->object())->Add<VisualObjectBehaviour>();
    behaviour->Init(thing);
    behaviour->InitMarkers(marker);
    visualObjectBehaviours.push_back(behaviour);
  }
}

void DecoratingScene::Init(float additionalMargin) {
  animationEnum.Stop();
  rootTransformOffset = rootTransformOffsetAcceleration = Vector3(0);
  SetRootTransform();
  rootTransform->SetLocalScale(Vector3(1));
  additionalMargin_ = additionalMargin;
  ScaleToFitInCamera();
  for (Camera* camera : Camera::InOrder()) {
    if (!camera->target) camera->background = {backgroundColor.r, backgroundColor.g, backgroundColor.b, 1};
  }
  const SavedTogether records;  // the first visit makes one for each thing
  const auto room = roomBackend();
  for (VisualObjectBehaviour* thing : visualObjectBehaviours) {
    thing->visualObject.Init(room);
    thing->SetVisualState();
  }
}

void DecoratingScene::InitRuntimeData() {
  const auto file = RoomFile::Read(roomName());
  if (!file) return;
  for (const RoomFile::Group& group : file->AllGroups()) {
    for (const RoomFile::Item& item : group.items) {
      if (auto* thing = GetBehaviour(InLowerCase(item.name)))
        thing->visualObject.sceneObjectInfo.objectOverride = item.button;
    }
  }
}

// What is owned.

DecoratingScene::RoomProgressState DecoratingScene::GetRoomProgressState() const {
  RoomProgressState state;
  for (VisualObjectBehaviour* thing : visualObjectBehaviours) {
    if (!thing->isPlayerControlledObject()) continue;
    ++state.total;
    state.completed += thing->visualObject.isOwned();
  }
  return state;
}

const DecoratingScene::GroupDefinition* DecoratingScene::GetGroupForIndex(int index) const {
  auto found = std::ranges::find(groupDefinitions, index, &GroupDefinition::groupIndex);
  return found == groupDefinitions.end() ? nullptr : &*found;
}

bool DecoratingScene::IsAllElementsPickedUpInGroup(int index) const {
  return std::ranges::all_of(visualObjectBehaviours, [&](VisualObjectBehaviour* thing) {
    return thing->visualObject.sceneObjectInfo.groupIndex != index || thing->visualObject.isOwned();
  });
}

const DecoratingScene::GroupDefinition* DecoratingScene::CurrentGroup() const {
  auto found = std::ranges::find_if(
      groupDefinitions, [&](auto& group) { return !IsAllElementsPickedUpInGroup(group.groupIndex); });
  return found == groupDefinitions.end() ? nullptr : &*found;
}

VisualObjectBehaviour* DecoratingScene::GetBehaviour(const std::string& name) const {
  for (VisualObjectBehaviour* thing : visualObjectBehaviours) {
    if (InLowerCase(thing->object().name) == name) return thing;
  }
  return nullptr;
}

// Where it stands on the screen.

Vector3 DecoratingScene::PSDToWorldPoint(Vector3 point) const {
  return offsetTransform->ToWorld({point.x, point.y, 0});
}

Vector3 DecoratingScene::WorldToPSDPoint(Vector3 point) const {
  return offsetTransform->ToLocal({point.x, point.y, 0});
}

// The part of the picture that has to be seen covers the screen; in the other direction more of it shows.
void DecoratingScene::ScaleToFitInCamera() {
  const auto& margins = SceneObjectsDB::instance()->maxMargins;
  const Vector2 picture(config.width, config.height);
  const Vector2 scales = Screen::Size() / (margins.visibleScenePercent() * picture - 2 * additionalMargin_);
  const float scale = std::max(scales.x, scales.y);
  const Vector2 middle = (margins.marginsOffset() * Vector2(1, -1) + picture * Vector2(-1, 1)) * (scale / 2);
  offsetTransform->SetLocalScale({scale, scale, 1});
  offsetTransform->SetLocalPosition(Vector3(middle, 0));
}

void DecoratingScene::OnScreenChanged() {
  if (config.width > 0) ScaleToFitInCamera();
}

void DecoratingScene::SetRootTransform() {
  rootTransform->SetLocalPosition(rootTransformOffsetAcceleration + rootTransformOffset);
}

void DecoratingScene::Drift(Vector2 tilt) {
  const Vector3 offset = Vector3(tilt.x, -tilt.y, 0) * additionalMargin_ * offsetTransform->scale;
  if (glm::distance(offset, rootTransformOffsetAcceleration) < leastDrift) return;
  rootTransformOffsetAcceleration = offset;
  SetRootTransform();
}

void DecoratingScene::ZoomIn(const VisualObjectBehaviour& towards) {
  const auto& settings = Match3Settings::instance()->confirmPurchasePanelSettings;
  const Vector3 place = PSDToWorldPoint(towards.iconHandlePosition());
  animationEnum.Start(Zoom(
      -place * settings.moveTowardsFactor,
      Lerp(Vector3(1), Vector3(settings.zoomInFactor, settings.zoomInFactor, 1), settings.moveTowardsFactor),
      settings.zoomInDuration, settings.curve));
}

void DecoratingScene::ZoomOut() {
  animationEnum.Stop();
  if (rootTransform->scale == Vector3(1) && rootTransformOffset == Vector3(0)) return;
  const auto& settings = Match3Settings::instance()->confirmPurchasePanelSettings;
  animationEnum.Start(Zoom(Vector3(0), Vector3(1), settings.zoomOutDuration, settings.outCurve));
}

Steps DecoratingScene::Zoom(Vector3 endOffset, Vector3 endScale, float duration, const Curve& curve) {
  const Vector3 startOffset = rootTransformOffset, startScale = rootTransform->scale;
  for (float time = 0; time < duration;) {
    time += co_await NextFrame{};
    const float share = QvMatch3::Eased(curve, InverseLerp(0, duration, time));
    rootTransformOffset = LerpUnclamped(startOffset, endOffset, share);
    SetRootTransform();
    rootTransform->SetLocalScale(LerpUnclamped(startScale, endScale, share));
  }
  rootTransformOffset = endOffset;
  SetRootTransform();
  rootTransform->SetLocalScale(endScale);
}

void DecoratingScene::LoadLooks(const VisualObjectBehaviour& thing) {
  for (VisualObjectVariation* look : thing.variations) pictures.Add(look->object());
}

// Walls and floor are what all else stands in: nothing steps back behind them.
void DecoratingScene::LookAt(VisualObjectBehaviour* thing) {
  if (thing && !thing->hasOutline()) thing = nullptr;
  isLookedAt_ = thing;
  if (!thing) return;  // the last one stays in front until the veil is gone
  if (inFront_ && inFront_ != thing) inFront_->SetInFront(0);
  inFront_ = thing;
  thing->SetInFront(inFrontOfVeil);
}

void DecoratingScene::OnFrame() {
  const float wanted = isLookedAt_ ? veilAlpha : 0;
  if (veil && veil->color.a != wanted) {
    const float step = veilAlpha * Clock::FrameTime() / veilDuration;
    veil->color.a = std::clamp(wanted, veil->color.a - step, veil->color.a + step);
  }
  const bool isVeiled = isLookedAt_ || (veil && veil->color.a > 0);
  if (inFront_ && !isVeiled) std::exchange(inFront_, {})->SetInFront(0);
}
