// A thing in a room. Its object holds its looks, of which at most one is seen, and the thread that marks it.
#pragma once

#include "game/rooms/scene/VisualObjectVariation.h"

class VisualObjectBehaviour : public Component {
 public:
  Ref<VisualObjectVariation> defaultVariation;  // shown until the thing is owned; may be null
  std::vector<Ref<VisualObjectVariation>> variations;
  std::vector<Ref<VisualObjectVariation>> allVariations;  // variations, and the default one last
  GraphicsSceneConfig::VisualObject visualObject;

  void Init(const GraphicsSceneConfig::VisualObject& plan);

  bool isPlayerControlledObject() const { return !variations.empty(); }
  bool hasOutline() const {
    return isPlayerControlledObject() && !variations.front()->variation.outline.empty();
  }
  VisualObjectVariation* activeVariation();  // the chosen look of an owned thing; null if it has none
  const VisualObjectVariation* shownVariation() const { return shown_; }  // may be null

  std::optional<Rect> Extent() const;  // of the threads around all its looks; empty if there are none
  Vector3 iconHandlePosition() const;
  Vector3 iconHandleScale() const;
  Vector3 iconHandleRotation() const;  // degrees

  void SetVisualState();                            // shows the look that the player has
  void ShowVariationBehaviour(int variationIndex);  // with an unknown number the thing is hidden
  void ShowVariation(VisualObjectVariation* shown);
  void Hide() { ShowVariation(nullptr); }

  // The thread runs around the look that is seen, or around the first one if none is seen.
  void InitMarkers(const Object* marker);  // creates the thread from its template; later calls do nothing
  void SetMarkersActive(bool active);

  void SetInFront(int by);  // raises it by this many steps in the drawing order; 0: its usual place

 private:
  Ref<Thread> markers_;
  VisualObjectVariation* shown_ = nullptr;

  void PlaceMarkers();
};
