// Shows a DistortedImageRenderer as a mesh in the scene, for example as the outline of an object in a room.
// Set the corners, and then call CreateGeometry once.
#pragma once

#include "engine/draw/MeshRenderer.h"
#include "game/spare/DistortedImageRenderer.h"

class DistortedSprite : public Component {
 public:
  DistortedImageRenderer distortedImageRenderer;
  Sorting sortingSettings;

  void SetCorners(Vector3 bl, Vector3 tl, Vector3 tr, Vector3 br);

  MeshFilter* meshFilter();
  MeshRenderer* meshRenderer();

  void CreateGeometry();

  FIELDS(distortedImageRenderer, sortingSettings)

 private:
  Ref<MeshFilter> _meshFilter;
  Ref<MeshRenderer> _meshRenderer;
  std::shared_ptr<Mesh> mesh;
  MeshBuilder vertexHelper;
};
