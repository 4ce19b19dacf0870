// Copying a template with 10 objects: at most 5 us. Effects and panels are made like this, dozens in a frame.
#include <benchmark/benchmark.h>

#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Ui.h"

namespace engine {
namespace {

// A panel with three rows of a picture, words and a button: 21 components beside the rectangles.
Object* MakeTemplate() {
  Object* panel = World::Create("Panel", nullptr, true);
  panel->SetActive(false);
  panel->Add<Image>();
  for (int i = 0; i < 3; ++i) {
    Object* row = World::Create("Row", panel, true);
    row->rect()->SetOffset({0, 100 * i});
    row->Add<Image>();
    World::Create("Name", row, true)->Add<Label>()->text = "Card";
    Object* button = World::Create("Open", row, true);
    button->Add<Image>();
    button->Add<Button>();
  }
  return panel;
}

// With an active template, the copies are enabled, too.
void CopyTemplate(benchmark::State& state) {
  Statics::Reset();
  RegisterDraw();
  RegisterUi();
  Object* original = MakeTemplate();
  original->SetActive(state.range(0));
  Object* parent = World::Create("Parent", nullptr, true);
  constexpr int copies = 50;  // in each frame
  for (auto unused : state) {
    for (int i = 0; i < copies; ++i) benchmark::DoNotOptimize(original->Copy(parent, false));
    state.PauseTiming();
    while (!parent->children().empty()) parent->children().back()->Destroy();
    World::FreeDestroyed();
    state.ResumeTiming();
  }
  int objects = 0;
  original->EachBelow([&](const Object&) { ++objects; });
  state.counters["objects"] = objects;
  state.counters["each"] =
      benchmark::Counter(copies, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
  Statics::Reset();
}
BENCHMARK(CopyTemplate)->ArgName("active")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
