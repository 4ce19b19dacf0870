// Keeps a picture directly before the text of a label with the same parent, whatever the text's length. To
// centre both, place the label's rectangle half the picture's width and half the gap right of the middle.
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
  std::string shown_;  // the text for which the picture was placed
  Rect area_;
};

}  // namespace engine
