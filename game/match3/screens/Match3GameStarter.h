// Creates the boards of a stage by copying a template. It is part of the game scene.
#pragma once

#include "engine/scene/World.h"
#include "game/core/AuthoringTool.h"
#include "game/core/QvUtil.h"
#include "game/match3/screens/ShownBoard.h"

namespace QvMatch3 {

class Match3GameStarter : public Component {
 public:
  Ref<ShownBoard> boardTemplate;  // inactive
  Ref<Transform> parent;          // of the boards: they slide together
  Ref<Object> forAuthors;         // shown in a stage only inside the authoring tool

  ShownBoard* CreateGame() {
    Object* board = boardTemplate->object().Copy(&parent->object());
    board->SetActive(true);
    created_.push_back(board);
    QvUtil::SetActive(forAuthors, AuthoringTool::isOpen());
    return board->Get<ShownBoard>();
  }

  void DestroyCreatedObjects() {
    QvUtil::Hide(forAuthors);
    for (Object* board : std::exchange(created_, {})) {
      if (board) board->Destroy();
    }
  }

  void GoToMainScene();  // as if the game had just been started

  HANDLERS(GoToMainScene)
  FIELDS(boardTemplate, parent, forAuthors)

 private:
  std::vector<Ref<Object>> created_;
};

}  // namespace QvMatch3
