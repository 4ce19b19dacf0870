// What artists note beside a scene: which light it was made for, and which pictures stand in for others. The
// game reads none of it.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

class IBLDescription : public Asset {
 public:
  float targetDiffuse = 2, targetSpecular = 2;
  float diffuseLightAmmount = 1, specularLightAmmount = 1;
  float minLuminosityInCubemap = 1, luminosityPower = 1, irradianceLuminosity = 1;
  Ref<Texture> cubemap;  // its sides in one picture

  FIELDS(targetDiffuse, targetSpecular, diffuseLightAmmount, specularLightAmmount, minLuminosityInCubemap,
         luminosityPower, irradianceLuminosity, cubemap)
};

class CubemapExplorer : public Component {
 public:
  Ref<Texture> cubemap, texture;

  FIELDS(cubemap, texture)
};

class ReplaceTexturesHelper : public Component {
 public:
  struct ReplaceTexture {
    Ref<Texture> findTexture, replaceTexture;

    FIELDS(findTexture, replaceTexture)
  };

  Ref<Object> rootObject;
  std::vector<ReplaceTexture> toReplace;

  FIELDS(rootObject, toReplace)
};
