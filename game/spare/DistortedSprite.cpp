#include "game/spare/DistortedSprite.h"

#include "engine/scene/Object.h"

void DistortedSprite::SetCorners(Vector3 bl, Vector3 tl, Vector3 tr, Vector3 br) {
  distortedImageRenderer.bl = bl;
  distortedImageRenderer.tl = tl;
  distortedImageRenderer.tr = tr;
  distortedImageRenderer.br = br;
}

MeshFilter* DistortedSprite::meshFilter() {
  if (!_meshFilter) _meshFilter = object().Get<MeshFilter>();
  return _meshFilter;
}

MeshRenderer* DistortedSprite::meshRenderer() {
  if (!_meshRenderer) _meshRenderer = object().Get<MeshRenderer>();
  return _meshRenderer;
}

void DistortedSprite::CreateGeometry() {
  if (!mesh) mesh = std::make_shared<Mesh>();
  distortedImageRenderer.FillMeshDistortCorners(vertexHelper);
  vertexHelper.FillMesh(*mesh);
  if (meshFilter()) _meshFilter->mesh = mesh;
  if (!meshRenderer()) return;
  _meshRenderer->sortingLayer = sortingSettings.layer;
  _meshRenderer->sortingOrder = sortingSettings.order;
  _meshRenderer->Redraw();
}
