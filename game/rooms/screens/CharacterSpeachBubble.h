// What somebody in the room says, above her head: as large as the words need, and where it covers no button.
#pragma once

#include "engine/ui/Label.h"
#include "game/rooms/character/CharacterAvatar.h"

class CharacterSpeachBubble : public Component {
 public:
  Ref<CharacterAvatar> avatar;  // whose it is
  Ref<Label> label;
  Ref<RectTransform> tip;  // points at who speaks
  Vector2 margin{60, 40};  // around the words
  float apart = 12;        // from the window's edge, and from buttons

  // Once a frame: her words, and where her head is seen. It looks for a free place when she begins to speak,
  // and keeps it.
  void Show(const std::string& words, Vector2 head, const Object& screen);

  FIELDS(label, tip, margin, apart)

 private:
  std::string words_;  // that it has a place for
  Vector2 beside_{0};  // its middle, from her head

  void SetText(const std::string& words, Vector2 head, const Object& screen);

  RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }
};
