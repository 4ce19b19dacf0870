// What the characters need to know about a thing in the room: the solid shape that hides them, and the point
// that they look at.
#pragma once

#include "engine/model/ModelPicture.h"
#include "game/rooms/character/DecoratingScene3DSetup.h"
#include "game/rooms/scene/VisualObjectBehaviour.h"

class CharacterVisualObjectBehaviour : public Component {
 public:
  Ref<VisualObjectBehaviour> visualObjectBeh;
  int stencilIndex = 0;  // from 1; 0 for a thing without a shape, which hides nobody
  Vector3 lookAtPosition{0};
  bool isLookAtPositionDefined = false;

  // Adds the thing's shape, if it has one, to those that hide the characters.
  void Init(VisualObjectBehaviour& thing, const DecoratingScene3DSetup::VisualObject* shape,
            ModelPicture& picture);

  // Chooses the look, among all of the thing's, that hides the characters. With an unknown number, such as
  // -1, the thing hides nothing.
  void ShowGlobalVariation(int variationIndex);
  void Hide() { ShowGlobalVariation(-1); }

  void Follow();  // chooses the look that the room shows

  FIELDS()

 private:
  Ref<ModelPicture> picture_;
  int shown_ = -1;
};
