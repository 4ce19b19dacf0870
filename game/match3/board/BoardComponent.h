// Something that acts on the whole board, such as a conveyor belt or the spread of bubbles.
#pragma once

namespace QvMatch3 {

class BoardComponent {
 public:
  virtual ~BoardComponent() = default;

  virtual void Update(float) {}  // once in each step, after the slots
};

}  // namespace QvMatch3
