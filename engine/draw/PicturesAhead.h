// Loads pictures beside the game before anybody sees them: what a screen opens with, or what appears in the
// middle of a game, may not have to wait for them. They are the game's own from then on, and stay.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"

namespace engine {

class PicturesAhead : public Component {
 public:
  std::vector<std::string> pictures;   // by name; "ui/" for all of a folder
  std::vector<Ref<Object>> templates;  // what these show, and all that stands below them

  static bool done();  // all that were asked for so far are there

  void OnStarted() override;

  FIELDS(pictures, templates)

 private:
  Steps AskForPictures();
};

}  // namespace engine
