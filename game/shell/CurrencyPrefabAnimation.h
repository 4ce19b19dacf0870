// Lets a tile or a button pop up or disappear: its scale and alpha follow two curves.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Curve.h"
#include "engine/steps/Runner.h"
#include "engine/ui/Group.h"
#include "game/Engine.h"

class CurrencyPrefabAnimation : public Component {
 public:
  struct Scaler {
    bool scaleX = true, scaleY = true, scaleZ = true;  // the axes that follow the curve

    void LocalScale(Transform& transform, float scale) const;

    FIELDS(scaleX, scaleY, scaleZ)
  };

  Curve scaleCurve, alphaCurve;  // over 0 to 1, whatever the duration
  Ref<Group> canvasGroup;
  Ref<Transform> targetTransform;
  float duration = 0;  // seconds
  Scaler scaler;

  void Init() { ShowAt(0); }
  void Play(float delay, Callback<> onEnd);
  void Stop() { animateInEnum.Stop(); }
  Steps DoPlay(float delay, Callback<> onEnd);  // run by the caller

  FIELDS(scaleCurve, alphaCurve, canvasGroup, targetTransform, duration, scaler)

 private:
  Runner animateInEnum{*this};

  void ShowAt(float share);
};
