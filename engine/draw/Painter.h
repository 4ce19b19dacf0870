// Paints what the renderer has collected, through every camera: all of it, or only where it differs from what
// the window shows. A blurred screen among it takes what was painted until then.
#pragma once

#include <optional>

#include "engine/draw/Batches.h"
#include "engine/draw/Blur.h"
#include "engine/draw/View.h"

namespace engine {

class Painter {
 public:
  bool windowKeepsPicture = false;  // after it was shown; else each picture is painted whole
  int drawCalls = 0;                // of the last picture

  Painter(Device& device, Programs& programs)
      : device_(device), programs_(programs), blur_(device, programs) {
    constexpr size_t many = 10'000;  // vertices, for the busiest picture not to wait for memory
    for (Batches* batches : {&batches_, &before_}) batches->mesh.vertices.reserve(many);
  }

  // For a picture with other shapes than the last one: empty, to be filled.
  Batches& Begin();

  int vertices() const { return static_cast<int>(batches_.mesh.vertices.size()); }

  // Puts onto the device what was filled.
  void Upload();

  // The next picture is painted whole.
  void Forget() { lost_ = true; }

  // False when the window shows the same already. The screen is a part of the window.
  bool Paint(const Rect& window, const Rect& screen);

 private:
  // What a camera sees.
  struct Sight {
    View view;
    int layers = -1;
    bool clears = false;
    Color background{0, 0, 0, 1};
    RenderTexture* target = nullptr;  // none: the screen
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
  bool isNew_ = false;  // there are other shapes than in the last picture
  size_t hidden_ = 0;   // so many batches lie behind one that covers the screen

  // What the last picture was painted for, and whether it has gone, or shows a blur that is behind the times.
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
