// A thing of a room as characters meet it: its shape in space, which hides them, and the point that they look
// at.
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

  // Adds its shape to what hides the characters, if it has one.
  void Init(VisualObjectBehaviour& thing, const DecoratingScene3DSetup::VisualObject* shape,
            ModelPicture& picture);

  // The look of that number among all of the thing's is the one that hides; none of that number: nothing
  // does.
  void ShowGlobalVariation(int variationIndex);
  void Hide() { ShowGlobalVariation(-1); }

  void Follow();  // shows what the room shows

  FIELDS()

 private:
  Ref<ModelPicture> picture_;
  int shown_ = -1;
};
