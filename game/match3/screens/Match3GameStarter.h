// The boards of a stage, copied from one template. It stands in the game scene.
#pragma once

#include "game/match3/screens/ShownBoard.h"

namespace QvMatch3 {

class Match3GameStarter : public Component {
 public:
  Ref<ShownBoard> boardTemplate;  // switched off
  Ref<Transform> parent;          // of the boards: they slide together

  ShownBoard* CreateGame() {
    Object* board = boardTemplate->object().Copy(&parent->object());
    board->SetActive(true);
    created_.push_back(board);
    return board->Get<ShownBoard>();
  }

  void DestroyCreatedObjects() {
    for (Object* board : std::exchange(created_, {})) {
      if (board) board->Destroy();
    }
  }

  FIELDS(boardTemplate, parent)

 private:
  std::vector<Ref<Object>> created_;
};

}  // namespace QvMatch3
