// Decodes the pictures of templates when their scene starts: what appears in the middle of a game may not
// have to wait for them.
#pragma once

#include <vector>

#include "engine/scene/Object.h"

namespace engine {

class PicturesAhead : public Component {
 public:
  std::vector<Ref<Object>> templates;  // with all that stands below them

  void OnStarted() override;

  FIELDS(templates)
};

}  // namespace engine
