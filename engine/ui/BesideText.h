// A picture that stands before a text of the same parent, however long that is. So that both are centred as
// one, the label's rectangle lies half the picture and half the gap to the right of the middle.
#pragma once

#include "engine/ui/Label.h"

namespace engine {

class BesideText : public Component {
 public:
  Ref<Label> label;
  float gap = 14;

  void OnSettled() override;

  FIELDS(label, gap)

 private:
  std::string shown_;  // what it stands before
  Rect area_;
};

}  // namespace engine
