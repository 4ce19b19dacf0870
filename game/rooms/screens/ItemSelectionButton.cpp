#include "game/rooms/screens/ItemSelectionButton.h"

#include "game/rooms/screens/DecorateRoomScreen.h"

void ItemSelectionButton::OnPointerDown(const PointerEvent& event) {
  auto* screen = object().GetAbove<DecorateRoomScreen>();
  auto* scene = screen ? screen->scene() : nullptr;
  if (!scene) return;
  if (const auto place = ScreenToLocal(*scene->offsetTransform, event.position)) screen->OnSceneClick(*place);
}
