// Shows a board. Once a frame it goes through the records of everything that can be seen there (Shown.h). For
// a new record it copies a template; when a record is gone, it removes the object; and each record is passed
// to the parts of its object. Nothing here affects the rules, and no state is shared, so several boards can
// be on the screen at once.
//
// Everything below boardContainer is in the board's space: measured in cells, from the board's centre.
#pragma once

#include <unordered_map>

#include "game/match3/board/Match3Board.h"
#include "game/match3/rendering/BoardOverlays.h"
#include "game/match3/rendering/TilesFrame.h"
#include "game/match3/rendering/TransformBehaviour.h"

namespace QvMatch3 {

class Match3Game;

class BoardView : public Component {
 public:
  // Says what a template shows. The first entry that fits is taken; an empty list fits everything.
  struct PieceCreatorPool {
    PieceType type = PieceType::Chip;
    std::vector<ChipType> chipTypeList;
    std::vector<ItemColor> itemColorList;
    Ref<Object> templateObject;

    bool Fits(const PieceLook& look) const;

    template <class Visitor>
    void VisitFields(Visitor& visit) {
      FIELDS_EACH(type, chipTypeList, itemColorList)
      visit("template", templateObject);
    }
  };

  Ref<Object> boardContainer;
  Ref<TilesFrame> floor;
  Ref<TilesFrame> conveyorFloor;  // the ground that is drawn for belts and holes
  std::vector<PieceCreatorPool> pieceCreatorPools;
  float largestCell = 110;  // in the world; keeps a small board small

  // Returns where in the world a thing flies to when it leaves the board. If it returns nothing, the thing
  // flies to the place that the rules assume.
  std::function<std::optional<Vector3>(const Shown&)> placeOfTarget;

  void Init(Match3Game& game);  // the game has built its board, and lives as long as this shows it
  void Refresh();               // once a frame, after the game's step

  Match3Game& game() const { return *game_; }
  TransformBehaviour* Find(const Shown& shown) const;  // the object that shows this record; may be null

  std::optional<Vector3> PlaceOf(int64_t number) const;  // of a Shown::number; empty once the thing is gone

  // From the board's space to the world and back.
  Vector3 ToWorld(Vector3 place) const { return boardContainer->transform().ToWorld(place); }
  Vector3 ToBoard(Vector3 place) const { return boardContainer->transform().ToLocal(place); }

  // Makes the board, with its frame, as large as fits into an area of the world, and centres it there. This
  // moves and scales the view's own object. Only the slides below move boardContainer within that object.
  void FitInto(const Rect& area);
  void FitInto(const RectTransform& area);

  // Slides the whole board in or out, as the tuning says. Starting one of them stops the other.
  void StartInAnimation();
  void StartWinScreenBoardAnimation();

  FIELDS(boardContainer, floor, conveyorFloor, pieceCreatorPools, largestCell)

 private:
  // The object that shows one record.
  struct Body {
    Ref<Object> object;
    std::vector<PieceVisual*> parts;  // owned by the object
    int64_t lastSeen = 0;             // the last frame with this record; 0: not shown yet
  };

  Match3Game* game_ = nullptr;
  std::unordered_map<int64_t, Body> bodies_;  // by the records' numbers
  std::vector<BoardOverlay*> overlays_;
  int64_t frame_ = 0;

  void ShowFloors();
  void ShowRecord(const Shown& shown);
  Body* MakeBody(const Shown& shown);
  static void LetGo(Body& body);

  // Position and scale of the container.
  struct Place {
    Vector3 position{0}, scale{1};
  };
  void SetPlace(const Place& place);
  Steps Slide(Place from, Place to, float duration, Curve curve);
};

}  // namespace QvMatch3
