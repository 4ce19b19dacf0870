// The bubble with what a character says. Its size fits the words. It is placed above the speaker's head, or
// wherever around the speaker it covers less of the buttons and people.
#pragma once

#include "engine/ui/Label.h"
#include "game/rooms/character/CharacterAvatar.h"

class CharacterSpeachBubble : public Component {
 public:
  Ref<CharacterAvatar> avatar;  // the speaker
  Ref<Label> label;
  Ref<RectTransform> tip;  // points at the speaker
  Vector2 margin{60, 40};  // around the words
  float apart = 12;        // from the window's edge, and from buttons
  float reach = 58;        // from its edge to the speaker; the tip fills this gap

  // Call it once a frame, with the speaker's words, and where the speaker and all people are on the screen.
  // The bubble looks for its place when the speaker begins, and keeps it until the screen changes.
  void Show(const std::string& words, const Rect& speaker, const std::vector<Rect>& people,
            const Object& screen);
  void OnScreenChanged() override { words_.clear(); }

  FIELDS(label, tip, margin, apart, reach)

 private:
  std::string words_;  // the words for which its place was chosen
  Vector2 beside_{0};  // from the speaker's middle to its own

  std::vector<Rect> Taken(std::vector<Rect> people, const Object& screen) const;  // what it shouldn't cover
  void SetText(const std::string& words, const Rect& speaker, const std::vector<Rect>& taken);
  void PointAtHer(Vector2 side);
  Vector2 Farthest() const;  // how far its middle may be from the screen's

  RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }
};
