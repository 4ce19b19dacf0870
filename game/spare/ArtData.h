// Notes of artists about a scene: the lighting that it was made for, and which textures replace others. The
// game doesn't read them.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

class IBLDescription : public Asset {
 public:
  float targetDiffuse = 2, targetSpecular = 2;
  float diffuseLightAmmount = 1, specularLightAmmount = 1;
  float minLuminosityInCubemap = 1, luminosityPower = 1, irradianceLuminosity = 1;
  Ref<Texture> cubemap;  // all its sides in one picture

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
