// A stroke of paint on a car's body, and how much of it is painted, without graphics hardware. The time is
// the sum over all processors.
#include <benchmark/benchmark.h>

#include "bench/support/Drawing.h"
#include "engine/base/Static.h"
#include "engine/draw/Renderer.h"
#include "engine/model/ModelObjects.h"
#include "engine/scene/World.h"
#include "game/cars/paint/PaintTransformation.h"
#include "tests/support/OffscreenContext.h"

namespace {

class Body {
 public:
  PaintTransformation* paint;

  Body() {
    renderer_.TryWindow(1080, 1920, [&] { context_.Show(); });
    Object* car = MakeObjects(*LoadAsset<Model>("roadster"), nullptr);
    paint = &PaintTransformation::Of(*car->Find("Paint/Paint_spray"));
    paint->ClearTexturesToColor({0, 0, 0, 1});
    Stroke(0);
    Drawing::Finish();
  }
  ~Body() { Statics::Reset(); }

  void Stroke(int place) {
    const float along = static_cast<float>(place % 30) / 10 - 1.5f;
    paint->RenderSphere({{0.6f, 0.9f, along}, {}, 0.26f, 0.01f});
  }

 private:
  OffscreenContext context_{1080, 1920};
  Renderer renderer_{Renderer::Output::Window};
};

void SprayStroke(benchmark::State& state) {
  Body body;
  int place = 0;
  for (auto unused : state) {
    body.Stroke(++place);
    Drawing::Finish();
  }
}
BENCHMARK(SprayStroke)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

void SprayShare(benchmark::State& state) {
  Body body;
  for (auto unused : state) benchmark::DoNotOptimize(body.paint->FillPercent());
}
BENCHMARK(SprayShare)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
