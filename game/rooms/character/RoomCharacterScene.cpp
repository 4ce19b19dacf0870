#include "game/rooms/character/RoomCharacterScene.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "game/rooms/character/CharacterShadow.h"
#include "game/rooms/character/RoomSpace.h"

namespace {

constexpr float timeToFade = 0.25f;               // seconds
constexpr Vector3 floorForHer{3.05f, -2.45f, 0};  // in the measures of every room; no thing stands there

Vector3 Ahead(float turn) {
  return {std::sin(glm::radians(turn)), 0, std::cos(glm::radians(turn))};
}

}  // namespace

bool RoomCharacterScene::Init(DecoratingScene& room) {
  const auto height = static_cast<float>(room.config.height);
  auto* setup = DecoratingScene3DSetup::Build(room.roomName(), height, &object());
  if (!setup) return false;
  Init(*setup, room);
  places = std::move(setup->places);
  setup->object().Destroy();
  beforeYou_ = FacingYou(RoomSpace::Place(floorForHer));
  return true;
}

void RoomCharacterScene::Init(const DecoratingScene3DSetup& scene3dSetup, DecoratingScene& room) {
  if (spaceRoot) spaceRoot->object().Destroy();
  if (picture) picture->object().Destroy();
  scene = &room;
  spaceRoot = &World::Create("SpaceRoot", &object())->transform();
  Object* eye = scene3dSetup.FindMainCamera()->object().Copy(&spaceRoot->object());
  eye->SetActive(false);
  worldCamera = eye->Get<Camera>();

  picture = World::Create("Characters", &room.offsetTransform->object())->Add<ModelPicture>();
  picture->eye = &eye->transform();
  picture->fieldOfView = worldCamera->fieldOfView;
  const auto width = static_cast<float>(room.config.width), height = static_cast<float>(room.config.height);
  picture->area = {0, -height, width, height};
  picture->lamp = scene3dSetup.lamp;
  picture->sortingLayer = SortingLayer("room");
  picture->sortingOrder = GraphicsSceneConfig::lightDepth - 1;

  characters.clear();
  visualObjectBehaviours.clear();
  for (VisualObjectBehaviour* thing : room.visualObjectBehaviours) {
    auto* met =
        World::Create(thing->object().name, &spaceRoot->object())->Add<CharacterVisualObjectBehaviour>();
    met->Init(*thing, scene3dSetup.GetForName(thing->object().name), *picture);
    visualObjectBehaviours.push_back(met);
  }
}

Figure* RoomCharacterScene::AddCharacter(const std::string& name, Model* model) {
  Object* character = World::Create(name, &spaceRoot->object());
  Object* shadow = World::Create("Shadow", character);
  shadow->Add<CharacterShadow>();
  for (auto [object, shown] : {std::pair(shadow, CharacterShadow::Shape()), std::pair(character, model)}) {
    auto* figure = object->Add<Figure>();
    figure->Show(shown);
    picture->figures.push_back(figure);
  }
  characters.push_back(character->Get<Figure>());
  return characters.back();
}

void RoomCharacterScene::ShowCharacters(bool shown, bool atOnce) {
  wantedAlpha_ = shown ? 1 : 0;
  if (atOnce) picture->color.a = wantedAlpha_;
}

Figure* RoomCharacterScene::FindCharacter(const std::string& name) const {
  const auto found =
      std::ranges::find_if(characters, [&](Figure* character) { return character->object().name == name; });
  return found == characters.end() ? nullptr : found->get();
}

std::optional<RoomPlaces::Spot> RoomCharacterScene::SpotBefore(const std::string& thing) const {
  if (thing == "you") return beforeYou_;
  if (const auto* place = places ? places->Find(thing) : nullptr) return place->before;
  if (const Figure* other = FindCharacter(thing)) return FacingYou(other->transform().Position());
  const auto marker = std::ranges::find(markers, thing, &AnimationBeats::Marker::name);
  if (marker != markers.end()) return FacingYou(RoomSpace::Place(marker->position));
  return {};
}

RoomPlaces::Spot RoomCharacterScene::FacingYou(Vector3 place) const {
  const Vector3 you = LookAtPoint("you") - place;
  return {places->Way(place, place).back(), glm::degrees(std::atan2(you.x, you.z))};
}

const RoomPlaces::Spot* RoomCharacterScene::SeatOn(const std::string& thing) const {
  const auto* place = places ? places->Find(thing) : nullptr;
  const auto* met = GetVisualObjectBehaviourByName(thing);
  const VisualObjectBehaviour* seen = met ? met->visualObjectBeh.get() : nullptr;
  if (!place || !seen || !seen->shownVariation()) return nullptr;
  const auto seat = place->seats.find(seen->shownVariation()->variation.name);
  return seat == place->seats.end() ? nullptr : &seat->second;
}

Vector3 RoomCharacterScene::LookAtPoint(const std::string& thing) const {
  if (thing == "you") return worldCamera->transform().Position();
  const auto* seen = GetVisualObjectBehaviourByName(thing);
  if (seen && seen->isLookAtPositionDefined) return seen->lookAtPosition;
  if (const Figure* other = FindCharacter(thing)) return Vector3(other->ToWorld("head")[3]);
  const auto marker = std::ranges::find(markers, thing, &AnimationBeats::Marker::name);
  if (marker != markers.end()) return RoomSpace::Place(marker->position);
  const auto* place = places ? places->Find(thing) : nullptr;  // flat things have no shape: she looks down
  return place ? place->before.place + Ahead(place->before.turn) * 0.8f : Vector3(0);
}

Vector3 RoomCharacterScene::WorldToScreenPoint(Vector3 worldPoint) const {
  const float distance = glm::dot(worldPoint - worldCamera->transform().Position(),
                                  Vector3(worldCamera->transform().LocalToWorld()[2]));
  return Vector3(picture->ToPicture(worldPoint) - picture->area.Min(), distance);
}

CharacterVisualObjectBehaviour* RoomCharacterScene::GetVisualObjectBehaviourByName(
    std::string_view name) const {
  const auto found = std::ranges::find_if(visualObjectBehaviours,
                                          [&](auto& thing) { return thing && thing->object().name == name; });
  return found == visualObjectBehaviours.end() ? nullptr : found->get();
}

void RoomCharacterScene::OnFrame() {
  if (!picture) return;  // the room has no characters
  float& alpha = picture->color.a;
  const float step = Clock::FrameTime() / timeToFade;
  if (alpha != wantedAlpha_) alpha = std::clamp(wantedAlpha_, alpha - step, alpha + step);
  if (picture->object().activeSelf() != (alpha > 0)) picture->object().SetActive(alpha > 0);
}

void RoomCharacterScene::OnLateFrame() {
  for (CharacterVisualObjectBehaviour* thing : visualObjectBehaviours) {
    if (thing) thing->Follow();
  }
}
