#include "game/rooms/character/RoomCharacterScene.h"

#include <algorithm>

#include "game/rooms/character/CharacterShadow.h"

bool RoomCharacterScene::Init(DecoratingScene& room) {
  const auto height = static_cast<float>(room.config.height);
  auto* setup = DecoratingScene3DSetup::Build(room.roomName(), height, &object());
  if (!setup) return false;
  Init(*setup, room);
  setup->object().Destroy();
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
  return character->Get<Figure>();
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

void RoomCharacterScene::OnLateFrame() {
  for (CharacterVisualObjectBehaviour* thing : visualObjectBehaviours) {
    if (thing) thing->Follow();
  }
}
