// Follows every finger on an interface element, and tells when one taps it: a short press that hardly moved.
#pragma once

#include <memory>

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"
#include "game/Engine.h"

class InputHandler : public Component,
                     public PointerDownHandler,
                     public PointerUpHandler,
                     public BeginDragHandler,
                     public DragHandler,
                     public EndDragHandler {
 public:
  struct PointerData {
    int pointerId = 0;
    Vector2 position{0};  // in pixels of the screen, as all positions here
    bool isDown = false;
    int64_t downFrame = 0, upFrame = 0;
    bool wasTaken = false;     // the last time it ended because it was taken away: nobody let go
    Vector2 startPosition{0};  // of the last press
    float downTime = 0;
  };

  int minDistance = 6;   // pixels that a tap may move
  float minTime = 0.3f;  // a press shorter than this is a tap ...
  int minFrames = 3;     // ... or one of fewer frames, where frames are slow

  Listeners<Vector2> onClick;  // where it was let go

  bool IsAnyDown() const { return FirstDownPointer() != nullptr; }
  bool IsDown(int pointerId) const;
  std::shared_ptr<PointerData> GetPointerData(int pointerId) const;
  Vector2 Position(int pointerId) const;
  std::shared_ptr<PointerData> FirstDownPointer() const;  // the one that was seen first, ever
  const std::vector<std::shared_ptr<PointerData>>& AllPointers() const { return inputPointers; }
  void Clear();  // all are up; nothing is clicked

  void OnDisabled() override { Clear(); }  // nobody will tell of their release

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override { Track(event); }
  void OnDrag(const PointerEvent& event) override { Track(event); }
  void OnEndDrag(const PointerEvent& event) override { Track(event); }

  FIELDS(minDistance, minTime, minFrames)

 private:
  // In the order in which they were first seen. None is ever removed.
  std::vector<std::shared_ptr<PointerData>> inputPointers;

  PointerData& Track(const PointerEvent& event);
};
