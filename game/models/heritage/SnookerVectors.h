// Vectors, a colour and the placement and motion of a body, for the records of the cue sports.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels::Snooker {

struct InternalVector2 final {
  float x = 0;
  float y = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, x), (2, y))
};

struct InternalVector3 final {
  float x = 0;
  float y = 0;
  float z = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, x), (2, y), (3, z))
};

struct InternalVector4 final {
  float x = 0;
  float y = 0;
  float z = 0;
  float w = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, x), (2, y), (3, z), (4, w))
};

// Note the unusual order of the channels.
struct InternalColor final {
  float b = 0;
  float a = 0;
  float r = 0;
  float g = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, b), (2, a), (3, r), (4, g))
};

// The same vectors again, in records that drop undeclared fields.
struct Vector2 final {
  float x = 0;
  float y = 0;

  FIELD_NUMBERS((1, x), (2, y))
};

struct Vector3 final {
  float x = 0;
  float y = 0;
  float z = 0;

  FIELD_NUMBERS((1, x), (2, y), (3, z))
};

struct Vector4 final {
  float x = 0;
  float y = 0;
  float z = 0;
  float w = 0;

  FIELD_NUMBERS((1, x), (2, y), (3, z), (4, w))
};

struct QvPhyTransform final {
  Nested<InternalVector3> position;
  Nested<InternalVector4> rotation;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, position), (2, rotation))
};

struct QvPhyMotionParams final {
  Nested<InternalVector3> velocity;
  Nested<InternalVector3> angularVelocity;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, velocity), (2, angularVelocity))
};

}  // namespace ProtoModels::Snooker
