// What somebody in the room says: as large as the words need, above her head, or wherever around her it
// covers the least of the buttons.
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
  float reach = 58;        // from its edge to her, which the tip fills

  // Once a frame: her words, and where she is seen, and all who are there. It looks for its place when she
  // begins to speak, and keeps it while the screen does.
  void Show(const std::string& words, const Rect& speaker, const std::vector<Rect>& people,
            const Object& screen);
  void OnScreenChanged() override { words_.clear(); }

  FIELDS(label, tip, margin, apart, reach)

 private:
  std::string words_;  // that it has a place for
  Vector2 beside_{0};  // its middle, from hers

  std::vector<Rect> Taken(std::vector<Rect> people, const Object& screen) const;  // what it shall not cover
  void SetText(const std::string& words, const Rect& speaker, const std::vector<Rect>& taken);
  void PointAtHer(Vector2 side);
  Vector2 Farthest() const;  // from the screen's middle to its own

  RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }
};
