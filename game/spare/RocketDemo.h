// Two circles and their outer tangents: the path of a rocket around them.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"

class RocketDemo : public Component {
 public:
  struct Circle {
    Vector3 position{0};
    float radius = 0;

    FIELDS(position, radius)
  };

  struct TangentDistanceFactors {
    float tangentMultDistance = 0.5f, radiusTangentMultDistance = 0.5f;

    FIELDS(tangentMultDistance, radiusTangentMultDistance)
  };

  enum class DrawMode : int { DrawModeCircles, DrawModePath };

  struct Tangents {
    float gamaRad, betaRad, alphaRad;
    float tan1AngleRad, tan2AngleRad;
    Circle c1, c2;           // the smaller, the larger
    Vector3 c1Tan1, c2Tan1;  // where the first tangent touches the circles, in the order of the arguments
    Vector3 c1Tan2, c2Tan2;
  };

  Circle c1, c2;
  float angleOffset = 0;
  TangentDistanceFactors tangentFactors;
  bool controlPoint2LookingToStart = false;
  DrawMode drawMode = DrawMode::DrawModeCircles;

  // The circles must be apart, with neither inside the other.
  static Tangents FindOuterTangents(const Circle& c1, const Circle& c2);

  FIELDS(c1, c2, angleOffset, tangentFactors, controlPoint2LookingToStart, drawMode)
};
