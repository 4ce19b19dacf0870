// Lets a tile or a button pop up, or go: its scale and its alpha follow two curves.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Curve.h"
#include "engine/steps/Runner.h"
#include "engine/ui/Group.h"
#include "game/Engine.h"

class CurrencyPrefabAnimation : public Component {
 public:
  struct Scaler {
    bool scaleX = true, scaleY = true, scaleZ = true;  // which of them follow the curve

    void LocalScale(Transform& transform, float scale) const;

    FIELDS(scaleX, scaleY, scaleZ)
  };

  Curve scaleCurve, alphaCurve;  // from 0 to 1, whatever the duration
  Ref<Group> canvasGroup;
  Ref<Transform> targetTransform;
  float duration = 0;  // seconds
  Scaler scaler;

  void Init() { ShowAt(0); }
  void Play(float delay, Callback<> onEnd);
  void Stop() { animateInEnum.Stop(); }
  Steps DoPlay(float delay, Callback<> onEnd);  // for whoever advances it

  FIELDS(scaleCurve, alphaCurve, canvasGroup, targetTransform, duration, scaler)

 private:
  Runner animateInEnum{*this};

  void ShowAt(float share);
};
