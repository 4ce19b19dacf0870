// Tracks every finger on an interface element, and reports taps: short presses that hardly moved.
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
    Vector2 position{0};  // in screen pixels, like all positions here
    bool isDown = false;
    int64_t downFrame = 0, upFrame = 0;
    bool wasTaken = false;     // the last press was cancelled, not released
    Vector2 startPosition{0};  // where the last press began
    float downTime = 0;
  };

  int minDistance = 6;   // pixels that a tap may move
  float minTime = 0.3f;  // a press shorter than this is a tap ...
  int minFrames = 3;     // ... and so is one of fewer frames, for slow machines

  Listeners<Vector2> onClick;  // called with the position of the release

  bool IsAnyDown() const { return FirstDownPointer() != nullptr; }
  bool IsDown(int pointerId) const;
  std::shared_ptr<PointerData> GetPointerData(int pointerId) const;
  Vector2 Position(int pointerId) const;
  std::shared_ptr<PointerData> FirstDownPointer() const;  // of all that are down, the first ever seen
  const std::vector<std::shared_ptr<PointerData>>& AllPointers() const { return inputPointers; }
  void Clear();  // marks all pointers as up, without a click

  void OnDisabled() override { Clear(); }  // releases are no longer reported

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override { Track(event); }
  void OnDrag(const PointerEvent& event) override { Track(event); }
  void OnEndDrag(const PointerEvent& event) override { Track(event); }

  FIELDS(minDistance, minTime, minFrames)

 private:
  // In the order in which they were first seen. Entries are never removed.
  std::vector<std::shared_ptr<PointerData>> inputPointers;

  PointerData& Track(const PointerEvent& event);
};
