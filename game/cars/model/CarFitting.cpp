#include "game/cars/model/CarFitting.h"

#include "game/core/QvUtil.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr float leftAtTarget = 0.1f;  // share of its way that a piece goes by itself
constexpr float secondsForNut = 1;
constexpr float notches = 9;           // clicks of the screwdriver for each nut
constexpr float patience = 0.8f;       // seconds without a press, until a hand shows how it is done
constexpr float secondsToRoll = 0.3f;  // to watch an old piece as it rolls away

void SayFirst(const std::vector<std::string>& lines, FittingScreen& screen) {
  if (!lines.empty()) screen.ShowSingleLine(lines.front());
}

// Nuts.

enum class Way { In, Out };

// A nut of a piece, with the place where it belongs.
struct SeatedNut {
  CarNut& nut;
  Transform& seat;
  bool isFirst;
};

// Turns the nut while a finger is held on the screen. The car may still sway meanwhile (CarModel::Give), and
// the seat of the nut with it.
Steps Turn(SeatedNut seated, Way where, CarModelSubpart& piece, FittingScreen& screen) {
  CarNut& nut = seated.nut;
  Object& screwdriver = *piece.model().nuts.screwdriver;
  screen.ForgetFingers();
  const Vector3 wayOut = piece.wayOut() * nut.nutSize();
  float paused = 0;
  if (seated.isFirst && piece.subpartInfo.showNutTutorialHand) {
    screen.ShowTutorialHand(seated.seat.Position() + wayOut);
    paused = patience;
  }

  for (float held = 0;;) {
    const Vector3 seat = seated.seat.Position(), outside = seat + wayOut;
    const float share = Clamp01(held / secondsForNut);
    const float left = where == Way::In ? 1 - share : share;
    nut.SetRotateIn(seat, outside, left * (0.4f + 0.6f * left));  // slower near its seat
    screwdriver.transform().SetPosition(nut.transform().Position());
    screwdriver.transform().SetRotation(nut.screwInTransform->Rotation() * FromEuler({90, 0, 0}));
    QvUtil::SetActive(&screwdriver, screen.IsPressed());
    if (share >= 1) break;

    const float time = co_await NextFrame{};
    if (screen.IsPressed()) {
      if (std::floor(held * notches) < std::floor((held + time) * notches))
        QvSoundSystem::Play(SFXType::CarScrew);
      held += time;
      paused = 0;
      screen.HideTutorialHand();
      if (piece.subpartInfo.hideToSayWhenWorking) screen.HideLine();
    } else if (paused < patience && (paused += time) >= patience) {
      screen.ShowTutorialHand(outside);
    }
  }
  QvUtil::Hide(&screwdriver);
  screen.HideTutorialHand();
}

// All nuts of a piece, in their seats.
std::vector<SeatedNut> PlaceNuts(CarModelSubpart& piece) {
  std::vector<SeatedNut> nuts;
  CarNutsPool& pool = piece.model().nuts;
  pool.Clear();
  for (Transform* seat : piece.nutTransforms) {
    CarNut& nut = *pool.NextNut();
    nut.SetWay(piece.wayOut());
    nut.transform().SetPosition(seat->Position());
    nuts.push_back({nut, *seat, nuts.empty()});
  }
  return nuts;
}

Steps ShowNutAnimations(CarModelSubpart& piece, FittingScreen& screen) {
  const std::vector<SeatedNut> nuts = PlaceNuts(piece);
  for (const SeatedNut& seated : nuts) QvUtil::Hide(&seated.nut);
  SayFirst(piece.subpartInfo.toSayBeforeWork, screen);
  for (const SeatedNut& seated : nuts) {
    QvUtil::Show(&seated.nut);
    co_await Turn(seated, Way::In, piece, screen);
    screen.HideLine();
    piece.model().Give(-piece.wayOut());
    QvSoundSystem::Play(SFXType::CarNut);
  }
  co_await Seconds{0.25f};  // so that the player sees it in its place
  piece.model().nuts.Clear();
}

Steps ShowRemoveNutAnimations(CarModelSubpart& piece, FittingScreen& screen) {
  const std::vector<SeatedNut> nuts = PlaceNuts(piece);
  for (const SeatedNut& seated : nuts) {
    co_await Turn(seated, Way::Out, piece, screen);
    QvUtil::Hide(&seated.nut);
    screen.HideLine();
  }
  piece.model().nuts.Clear();
}

// Pieces that are put on by hand, or taken off.

// With directControl, the piece itself follows the finger.
FittingScreen::Drag DragOf(CarModelSubpart& piece, Way where, FittingScreen& screen) {
  FittingScreen::Drag drag;
  drag.displayName = piece.displayName();
  drag.buttonHandlePosition = piece.handlePosition();
  drag.directionHandlePosition = drag.buttonHandlePosition + piece.subpartInfo.offset;
  if (where == Way::Out) std::swap(drag.buttonHandlePosition, drag.directionHandlePosition);
  if (!piece.subpartInfo.directControl) return drag;
  drag.minDistance = leftAtTarget;
  drag.onDrag = [dragged = Ref(&piece), where, &screen](float left) {
    if (!dragged) return;
    left = std::max(left, leftAtTarget);
    dragged->SetOffsetPosition(where == Way::In ? left : 1 - left);
    if (dragged->subpartInfo.hideToSayWhenWorking) screen.HideLine();
  };
  return drag;
}

Steps TakeOff(CarModelSubpart& piece, FittingScreen& screen) {
  SayFirst(piece.subpartInfo.toSayBefore, screen);
  if (!piece.nutTransforms.empty()) co_await ShowRemoveNutAnimations(piece, screen);
  SayFirst(piece.subpartInfo.toSayBeforeWork, screen);
  co_await screen.PutByHand(DragOf(piece, Way::Out, screen));
  screen.HideLine();
  piece.RollAway();
  co_await Seconds{secondsToRoll};
}

Steps PutOn(CarModelSubpart& piece, FittingScreen& screen) {
  SayFirst(piece.subpartInfo.toSayBefore, screen);
  const FittingScreen::Drag drag = DragOf(piece, Way::In, screen);
  if (piece.subpartInfo.showAtStart) {
    piece.Show();
    piece.SetOffsetPosition(1);
    piece.Appear();
  }
  co_await screen.PutByHand(drag);
  screen.HideLine();
  piece.Show();
  co_await (piece.subpartInfo.directControl ? piece.InAnimationOffset() : piece.InAnimation());
  if (piece.subpartInfo.showChangeAnimAfterIn) co_await piece.DoShowChange(1);
  if (!piece.nutTransforms.empty()) co_await ShowNutAnimations(piece, screen);
}

}  // namespace

Steps AnimateIn(CarModelPart& part, FittingScreen& screen) {
  CarModel& model = *part.model;
  const auto look = [&](const std::string& camera) {
    if (auto* settings = model.cameraSetups.GetCarCamera(camera)) screen.AnimateIntoSettings(*settings);
  };
  part.HideSubparts();
  if (part.partInfo.confirmEachSubpart) {
    part.ShowSubpartsIfRemoving();
    for (CarModelSubpart* piece : part.subparts) {
      look(piece->subpartInfo.cameraName);
      co_await (piece->subpartInfo.removing ? TakeOff(*piece, screen) : PutOn(*piece, screen));
    }
  } else {
    std::vector<Steps> coming;
    for (CarModelSubpart* piece : part.subparts)
      coming.push_back(
          piece->InAnimation(part.partInfo.delaySubpartAnimation * static_cast<float>(coming.size())));
    co_await Together(std::move(coming));
    for (CarModelSubpart* piece : part.subparts) {
      if (!piece->nutTransforms.empty()) co_await ShowNutAnimations(*piece, screen);
    }
  }
  if (auto* group = model.modelInfo.GetVariantGroup(part.partInfo.variantGroupToShowAfterPurchase)) {
    look(group->cameraName);
    co_await screen.ChooseVariation(*group);
  }
}
