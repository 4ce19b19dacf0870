// Gives the mesh on its object a place among the sprites.
#pragma once

#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

class QvSetSortingLayer : public Component {
 public:
  Sorting sortingLayer;

  void OnEnabled() override {
    auto* renderer = object().Get<MeshRenderer>();
    if (!renderer) return;
    renderer->sortingLayer = sortingLayer.layer;
    renderer->sortingOrder = sortingLayer.order;
  }

  FIELDS(sortingLayer)
};
