// Sets the sorting layer of the MeshRenderer on its object, or if there is none, of the ModelPicture.
#pragma once

#include "engine/draw/MeshRenderer.h"
#include "engine/model/ModelPicture.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

class QvSetSortingLayer : public Component {
 public:
  Sorting sortingLayer;

  void OnEnabled() override {
    if (!PutInto(object().Get<MeshRenderer>())) PutInto(object().Get<ModelPicture>());
  }

  FIELDS(sortingLayer)

 private:
  template <class Renderer>
  bool PutInto(Renderer* renderer) const {
    if (!renderer) return false;
    renderer->sortingLayer = sortingLayer.layer;
    renderer->sortingOrder = sortingLayer.order;
    return true;
  }
};
