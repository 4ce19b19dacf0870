#include "game/cars/paint/Paint.h"

#include "game/cars/paint/CarSprayTool.h"

void RegisterPaint() {
  Register<CarSprayTool>();
  Register<CarSprayToolTarget>();
}
