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

// Pixels. A shorter step can't be seen, and the noise of a sensor that lies still is always less.
constexpr float leastDrift = 0.5f;

constexpr float spaceAside = 12;  // between a chosen thing's thread and the screen's edge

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
  zoomedTo_ = {};
  rootTransformOffsetAcceleration = Vector3(0);
  additionalMargin_ = additionalMargin;
  OnScreenChanged();
  for (Camera* camera : Camera::InOrder()) {
    if (!camera->target) camera->background = {backgroundColor.r, backgroundColor.g, backgroundColor.b, 1};
  }
  const SavedTogether records;  // the first visit creates one for each thing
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

// The position on the screen.

Vector3 DecoratingScene::PSDToWorldPoint(Vector3 point) const {
  return offsetTransform->ToWorld({point.x, point.y, 0});
}

Vector3 DecoratingScene::WorldToPSDPoint(Vector3 point) const {
  return offsetTransform->ToLocal({point.x, point.y, 0});
}

// Scales the picture, without its margins, so that it covers the screen. It fits exactly in one direction,
// and is cut off in the other.
void DecoratingScene::ScaleToFitInCamera() {
  const auto& margins = SceneObjectsDB::instance()->maxMargins;
  const Vector2 picture(config.width, config.height);
  const Vector2 scales = Screen::Size() / (margins.visibleScenePercent() * picture - 2 * additionalMargin_);
  const float scale = std::max(scales.x, scales.y);
  const Vector2 middle = (margins.marginsOffset() * Vector2(1, -1) + picture * Vector2(-1, 1)) * (scale / 2);
  offsetTransform->SetLocalScale({scale, scale, 1});
  offsetTransform->SetLocalPosition(Vector3(middle, 0));
}

// A running zoom jumps to its end, because its way was made for the old screen.
void DecoratingScene::OnScreenChanged() {
  if (config.width == 0) return;
  ScaleToFitInCamera();
  animationEnum.Stop();
  SetView(WantedView());
}

void DecoratingScene::SetRootTransform() {
  rootTransform->SetLocalPosition(rootTransformOffsetAcceleration * drift_ + rootTransformOffset);
}

void DecoratingScene::Drift(Vector2 tilt) {
  const Vector3 offset = Vector3(tilt.x, -tilt.y, 0) * additionalMargin_ * offsetTransform->scale;
  if (glm::distance(offset, rootTransformOffsetAcceleration) < leastDrift) return;
  rootTransformOffsetAcceleration = offset;
  SetRootTransform();
}

void DecoratingScene::ZoomIn(VisualObjectBehaviour& towards, float coveredHeight) {
  const auto& settings = Match3Settings::instance()->confirmPurchasePanelSettings;
  zoomedTo_ = &towards;
  coveredHeight_ = coveredHeight;
  animationEnum.Start(Zoom(settings.zoomInDuration, settings.curve));
}

void DecoratingScene::ZoomOut() {
  const auto& settings = Match3Settings::instance()->confirmPurchasePanelSettings;
  zoomedTo_ = {};
  animationEnum.Stop();
  if (rootTransform->scale == Vector3(1) && rootTransformOffset == Vector3(0)) return;
  animationEnum.Start(Zoom(settings.zoomOutDuration, settings.outCurve));
}

DecoratingScene::View DecoratingScene::WantedView() const {
  if (!zoomedTo_) return {};
  const auto& settings = Match3Settings::instance()->confirmPurchasePanelSettings;
  const Vector3 nearest(settings.zoomInFactor, settings.zoomInFactor, 1);
  const Vector2 fit(offsetTransform->scale), corner(offsetTransform->position);
  const Vector2 thing = corner + fit * Vector2(zoomedTo_->iconHandlePosition());
  View view{.offset = Vector3(-thing * settings.moveTowardsFactor, 0),
            .scale = Lerp(Vector3(1), nearest, settings.moveTowardsFactor),
            .drift = 0};

  const auto thread = zoomedTo_->Extent();
  if (!thread) return view;
  auto onScreen = [&](Vector2 inPicture) {
    return Screen::Size() / 2.0f + Vector2(view.offset) + Vector2(view.scale) * (corner + fit * inPicture);
  };
  const Vector2 low = onScreen(thread->Min()), high = onScreen(thread->Max());
  const Vector2 pictureLow = onScreen({0, -config.height}), pictureHigh = onScreen({config.width, 0});
  const float right = Screen::Size().x;
  // The view moves no further than the picture reaches beyond the screen.
  auto moved = [](float wanted, float reach) { return std::clamp(wanted, 0.0f, std::max(reach, 0.0f)); };
  view.offset.x +=
      moved(spaceAside - low.x, -pictureLow.x) - moved(high.x + spaceAside - right, pictureHigh.x - right);
  view.offset.y += moved(coveredHeight_ - low.y, -pictureLow.y);
  return view;
}

void DecoratingScene::SetView(const View& view) {
  rootTransformOffset = view.offset;
  drift_ = view.drift;
  SetRootTransform();
  rootTransform->SetLocalScale(view.scale);
}

Steps DecoratingScene::Zoom(float duration, const Curve& curve) {
  const View start{rootTransformOffset, rootTransform->scale, drift_}, end = WantedView();
  for (float time = 0; time < duration;) {
    time += co_await NextFrame{};
    const float share = QvMatch3::Eased(curve, InverseLerp(0, duration, time));
    SetView({LerpUnclamped(start.offset, end.offset, share), LerpUnclamped(start.scale, end.scale, share),
             LerpUnclamped(start.drift, end.drift, share)});
  }
  SetView(end);
}

void DecoratingScene::LoadLooks(const VisualObjectBehaviour& thing) {
  for (VisualObjectVariation* look : thing.variations) pictures.Add(look->object());
}

// Nothing is dimmed for walls and floor, because everything else stands in them.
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
