// Shows a board. Once a frame it walks the records of all that can be seen there (Shown.h): for a new one it
// copies a template, what is gone lets its object go, and the others are handed to their parts. Nothing comes
// back from here, and nothing here is shared: several boards can be on the screen at once.
//
// Everything below boardContainer stands in the board's space: in cells, from its centre.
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
  // Which template shows what. The first one that fits is taken; an empty list fits everything.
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
  Ref<TilesFrame> conveyorFloor;  // below belts and holes
  std::vector<PieceCreatorPool> pieceCreatorPools;
  float largestCell = 110;  // in the world: a small board stays small

  // Where things fly to that leave the board, in the world. None: to where the rules say.
  std::function<std::optional<Vector3>(const Shown&)> placeOfTarget;

  void Init(Match3Game& game);  // a board that has been built; it lives longer than this shows it
  void Refresh();               // once a frame, after the game's step

  Match3Game& game() const { return *game_; }
  TransformBehaviour* Find(const Shown& shown) const;  // what shows it now, or none

  std::optional<Vector3> PlaceOf(int64_t number) const;  // in the world; none once it has gone

  // From the board's space to the world and back.
  Vector3 ToWorld(Vector3 place) const { return boardContainer->transform().ToWorld(place); }
  Vector3 ToBoard(Vector3 place) const { return boardContainer->transform().ToLocal(place); }

  // As large as it can be, frame included, in the middle of an area of the world. This moves the view's own
  // object: there boardContainer rests at 0, and slides by cells.
  void FitInto(const Rect& area);
  void FitInto(const RectTransform& area);

  // The whole board comes or goes, as the tuning says. Each ends the other where it is.
  void StartInAnimation();
  void StartWinScreenBoardAnimation();

  FIELDS(boardContainer, floor, conveyorFloor, pieceCreatorPools, largestCell)

 private:
  // What shows one record.
  struct Body {
    Ref<Object> object;
    std::vector<PieceVisual*> parts;  // of the object; they live as long
    int64_t lastSeen = 0;             // the frame; 0: it has not been shown yet
  };

  Match3Game* game_ = nullptr;
  std::unordered_map<int64_t, Body> bodies_;  // by the records' numbers
  std::vector<BoardOverlay*> overlays_;
  int64_t frame_ = 0;

  void ShowFloors();
  void ShowRecord(const Shown& shown);
  Body* MakeBody(const Shown& shown);
  static void LetGo(Body& body);

  // Where the container stands, and how large.
  struct Place {
    Vector3 position{0}, scale{1};
  };
  void SetPlace(const Place& place);
  Steps Slide(Place from, Place to, float duration, Curve curve);
};

}  // namespace QvMatch3
