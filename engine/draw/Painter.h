// Paints the shapes that the renderer has collected, through every camera: all of them, or only those parts
// of the window that have changed. A blurred screen is a picture of everything that was painted before it.
#pragma once

#include <optional>

#include "engine/draw/Batches.h"
#include "engine/draw/Blur.h"
#include "engine/draw/View.h"

namespace engine {

class Painter {
 public:
  bool windowKeepsPicture = false;  // after showing it; otherwise each frame is painted whole
  int drawCalls = 0;                // of the last frame

  Painter(Device& device, Programs& programs)
      : device_(device), programs_(programs), blur_(device, programs) {
    constexpr size_t many = 10'000;  // vertices, so that the busiest frame never waits for memory
    for (Batches* batches : {&batches_, &before_}) batches->mesh.vertices.reserve(many);
  }

  // Starts a frame with new shapes. Returns empty batches, to be filled.
  Batches& Begin();

  int vertices() const { return static_cast<int>(batches_.mesh.vertices.size()); }

  // Copies the filled batches to the device.
  void Upload();

  // The next frame will be painted whole.
  void Forget() { lost_ = true; }

  // Returns false if the window already shows the same. The screen is a part of the window.
  bool Paint(const Rect& window, const Rect& screen);

 private:
  // What a camera sees.
  struct Sight {
    View view;
    int layers = -1;
    bool clears = false;
    Color background{0, 0, 0, 1};
    RenderTexture* target = nullptr;  // null: the screen
    bool isStraight = true;

    bool operator==(const Sight&) const = default;
  };
  struct Change {
    Rect area;  // in the world
    int layer;
  };

  Device& device_;
  Programs& programs_;
  Blur blur_;

  Batches batches_, before_;
  bool isNew_ = false;  // the shapes differ from those of the last frame
  size_t hidden_ = 0;   // number of batches behind one that covers the screen

  // What the last frame was painted for, whether it is lost, and whether it shows an outdated blur.
  Rect window_, screen_;
  std::vector<Sight> sights_;
  bool lost_ = true, lags_ = false;

  static std::vector<Sight> Sights();
  std::vector<Change> FindChanges();
  bool CanBePatched() const;
  std::vector<Rect> PatchesFor(const std::vector<Change>& changes) const;

  void PaintPart(const Rect& part);
  Rect SeenIn(const Rect& part, const Sight& sight) const;
  void DrawThrough(const Sight& sight, const Rect& part);
  std::optional<size_t> Cover(const Sight& sight) const;
  bool Hides(const Batches::Batch& batch, const View& view) const;
};

}  // namespace engine
