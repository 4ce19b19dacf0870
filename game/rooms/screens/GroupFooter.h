// Names the group of things that is open now.
#pragma once

#include "engine/ui/Label.h"
#include "game/rooms/scene/DecoratingScene.h"

class GroupFooter : public Component {
 public:
  Ref<Label> label;
  bool enableFooter = false;

  void Init(const DecoratingScene& scene);

  FIELDS(label, enableFooter)
};
