// Loads pictures before they are seen, while the game continues, so that a screen that opens, or something
// that appears in the middle of a game, doesn't have to wait for them. They stay loaded.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"

namespace engine {

class PicturesAhead : public Component {
 public:
  std::vector<std::string> pictures;   // by name; "ui/" for all of a folder
  std::vector<Ref<Object>> templates;  // all pictures of these objects and those below

  static bool done();  // all pictures that were asked for so far are loaded

  void OnStarted() override;

  FIELDS(pictures, templates)

 private:
  Steps AskForPictures();
};

}  // namespace engine
