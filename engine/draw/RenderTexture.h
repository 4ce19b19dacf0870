// A texture that is drawn into, by a camera whose target it is.
#pragma once

#include "engine/draw/Texture.h"

namespace engine {

class RenderTexture : public Texture {
 public:
  RenderTexture(int width, int height);
  ~RenderTexture() override;

  void Clear(Color color);
  Picture Read() const;  // empty without a screen to draw on
};

}  // namespace engine
