// A frame in which nothing changes: 13,000 interface objects, of which one screen of 1,000 is shown, drawn by
// a renderer that draws nothing. At most 1 ms.
#include <benchmark/benchmark.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"

namespace engine {
namespace {

constexpr int screens = 13, rows = 25, cards = 13;  // a card is three objects: picture, words, button

Object* Part(Object* parent, std::string name, Vector2 offset, Vector2 size) {
  Object* part = World::Create(std::move(name), parent, true);
  part->rect()->SetOffset(offset);
  part->rect()->SetSize(size);
  return part;
}

// 25 rows that each are a list of 13 cards, in a group: about 1,000 objects.
void MakeScreen(int number) {
  Object* screen = Part(nullptr, Concat("Screen", number), {0, 0}, Screen::Size());
  screen->Add<Group>();
  for (int i = 0; i < rows; ++i) {
    Object* row = Part(screen, "Row", {0, 900 - 75 * i}, {1000, 70});
    row->Add<ScrollView>();
    for (int k = 0; k < cards; ++k) {
      Object* card = Part(row, "Card", {-450 + 75 * k, 0}, {70, 70});
      card->Add<Image>();
      Part(card, "Name", {0, 20}, {70, 30})->Add<Label>()->SetText("Card");
      Object* button = Part(card, "Open", {0, -15}, {50, 30});
      button->Add<Image>();
      button->Add<Button>();
    }
  }
  screen->SetActive(number == 0);
}

void IdleFrame(benchmark::State& state) {
  Statics::Reset();
  SteppedClock clock;
  Clock::Use(&clock);
  RegisterDraw();
  RegisterUi();
  for (int i = 0; i < screens; ++i) MakeScreen(i);
  Renderer renderer(Renderer::Output::Nothing);

  for (auto unused : state) {
    clock.seconds += 1.0 / 60;
    Clock::BeginFrame();
    if (state.range(0)) {  // a finger that taps every frame, beside everything that would react
      InputModule::Press(0, {1, 1});
      InputModule::Release(0, {1, 1});
    }
    World::BeginFrame();
    World::RunFrame();
    World::FreeDestroyed();
    renderer.Draw(0, 0);
    World::EndFrame();
  }
  state.counters["shown"] = renderer.counts().drawables;
  Statics::Reset();
}
BENCHMARK(IdleFrame)->ArgName("tapping")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
