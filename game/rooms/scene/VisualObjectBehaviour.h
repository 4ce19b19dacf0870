// A thing in a room: the object below the picture that holds its looks, of which one is seen at most, and the
// thread that marks it.
#pragma once

#include "game/rooms/scene/VisualObjectVariation.h"

class VisualObjectBehaviour : public Component {
 public:
  Ref<VisualObjectVariation> defaultVariation;  // until the thing is owned; or none
  std::vector<Ref<VisualObjectVariation>> variations;
  std::vector<Ref<VisualObjectVariation>> allVariations;  // the default one is the last
  GraphicsSceneConfig::VisualObject visualObject;

  void Init(const GraphicsSceneConfig::VisualObject& plan);

  bool isPlayerControlledObject() const { return !variations.empty(); }
  bool hasOutline() const {
    return isPlayerControlledObject() && !variations.front()->variation.outline.empty();
  }
  VisualObjectVariation* activeVariation();  // of an owned thing; none when it no longer has that look
  const VisualObjectVariation* shownVariation() const { return shown_; }  // or none

  float LowestPoint() const;  // of the threads around all its looks; 0, the picture's upper edge, without any
  Vector3 iconHandlePosition() const;
  Vector3 iconHandleScale() const;
  Vector3 iconHandleRotation() const;  // degrees

  void SetVisualState();                            // as the player has it
  void ShowVariationBehaviour(int variationIndex);  // none of that number: nothing is seen
  void ShowVariation(VisualObjectVariation* shown);
  void Hide() { ShowVariation(nullptr); }

  // The thread runs around the look that is seen, or around the first one where there is none yet.
  void InitMarkers(const Object* marker);  // once; it is a Thread
  void SetMarkersActive(bool active);

  void SetInFront(int by);  // by so many steps of the drawing order; 0: where it belongs

 private:
  Ref<Thread> markers_;
  VisualObjectVariation* shown_ = nullptr;

  void PlaceMarkers();
};
