// Some 75,000 triangles in a picture of their own, without graphics hardware. The camera turns around them,
// then rests. The time is the sum over all processors. The main thread's own time is measured without the
// driver's drawing.
#include <benchmark/benchmark.h>

#include "bench/support/Drawing.h"
#include "bench/support/ThreadTime.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/draw/Renderer.h"
#include "engine/model/ModelObjects.h"
#include "engine/model/ShapePicture.h"
#include "engine/scene/Screen.h"
#include "engine/scene/World.h"
#include "tests/support/OffscreenContext.h"

namespace engine {
namespace {

class Shapes {
 public:
  Shapes() {
    renderer_.TryWindow(1080, 1920, [&] { context_.Show(); });
    Clock::Use(&clock_);
    for (const char* name : {"roadster", "garage"}) {
      Object* made = MakeObjects(*LoadAsset<Model>(name), nullptr);
      for (Shape* shape : made->GetAllBelow<Shape>()) shape->isScenery = made->name == "Garage";
    }
    eye_ = World::Create("Eye");
    picture = World::Create("Picture")->Add<ShapePicture>();
    picture->eye = &eye_->transform();
    Turn(145);
  }
  ~Shapes() { Statics::Reset(); }

  ShapePicture* picture;

  void Turn(float degrees) {
    Transform& eye = eye_->transform();
    eye.SetLocalEuler({14, degrees, 0});
    eye.SetLocalPosition(Vector3(0, 0.62f, 0) - eye.LocalRotation() * Vector3(0, 0, 11.4f));
  }
  void Draw() {
    clock_.seconds += 1 / 60.0;
    Clock::BeginFrame();
    World::BeginFrame();
    World::RunFrame();
    if (renderer_.Draw(1080, 1920)) context_.Show();
  }

 private:
  OffscreenContext context_{1080, 1920};
  Renderer renderer_{Renderer::Output::Window};
  SteppedClock clock_;
  Object* eye_;
};

void TurnShapes(benchmark::State& state) {
  Shapes shapes;
  float turn = 0;
  for (int i = 0; i < 3; ++i) shapes.Turn(turn += 3), shapes.Draw();  // the driver compiles its programs
  Drawing::Finish();
  for (auto unused : state) {
    shapes.Turn(turn += 3);
    shapes.Draw();
    Drawing::Finish();
  }
}
BENCHMARK(TurnShapes)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

// The program's own work for a picture in which everything has changed, and for one in which nothing has.
void ShapesOnTheMainThread(benchmark::State& state, float step) {
  Shapes shapes;
  float turn = 0;
  for (int i = 0; i < 30; ++i) shapes.Turn(turn), shapes.Draw();
  Drawing::isLeftOut = true;
  for (auto unused : state) {
    if (step > 0) shapes.Turn(turn += step);
    const double start = ThreadTime();
    shapes.Draw();
    state.SetIterationTime((ThreadTime() - start) / 1000);
  }
  Drawing::isLeftOut = false;
}
BENCHMARK_CAPTURE(ShapesOnTheMainThread, Turning, 3)->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ShapesOnTheMainThread, Resting, 0)->UseManualTime()->Unit(benchmark::kMicrosecond);

void TouchAShape(benchmark::State& state) {
  Shapes shapes;
  int place = 0;
  for (auto unused : state) {
    const auto x = static_cast<float>(place * 37 % 1080), y = static_cast<float>(400 + place * 53 % 900);
    benchmark::DoNotOptimize(shapes.picture->Touch({x, y}));
    ++place;
  }
}
BENCHMARK(TouchAShape)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
