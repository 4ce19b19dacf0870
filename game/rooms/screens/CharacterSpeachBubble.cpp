#include "game/rooms/screens/CharacterSpeachBubble.h"

#include "engine/scene/Screen.h"
#include "engine/ui/Button.h"
#include "game/shell/FadingPicture.h"

namespace {

// The widget's place at full size: it may still be growing.
Rect Around(const RectTransform& shown) {
  const Rect own = shown.rect();
  const Vector2 low =
      Vector2(shown.ToWorld(Vector3(own.Center(), 0))) - Vector2(own.width, own.height) / 2.0f;
  return {low.x, low.y, own.width, own.height};
}

float Shared(const Rect& one, const Rect& other) {
  const Vector2 size = glm::min(one.Max(), other.Max()) - glm::max(one.Min(), other.Min());
  return std::max(size.x, 0.0f) * std::max(size.y, 0.0f);
}

// Where the bubble can be, seen from the speaker; the best side first.
constexpr Vector2 sides[] = {{0, 1}, {1, 0}, {-1, 0}, {0, -1}};

}  // namespace

void CharacterSpeachBubble::Show(const std::string& words, const Rect& speaker,
                                 const std::vector<Rect>& people, const Object& screen) {
  if (words.empty() && !words_.empty()) FadingPicture::Leave(object());
  object().SetActive(!words.empty());
  if (words != words_ && !words.empty()) SetText(words, speaker, Taken(people, screen));
  words_ = words;
  const Vector2 most = Farthest();  // she sways while she speaks
  transform().SetPosition(Vector3(glm::clamp(speaker.Center() + beside_, -most, most), 0));
}

Vector2 CharacterSpeachBubble::Farthest() const {
  return (Screen::Size() - rect().size) / 2.0f - Vector2(apart);
}

std::vector<Rect> CharacterSpeachBubble::Taken(std::vector<Rect> people, const Object& screen) const {
  for (const Button* button : screen.GetAllBelow<Button>()) {
    if (button->enabled()) people.push_back(Around(static_cast<RectTransform&>(button->transform())));
  }
  for (const CharacterSpeachBubble* other : screen.GetAllBelow<CharacterSpeachBubble>()) {
    if (other != this && other->enabled()) people.push_back(Around(other->rect()));
  }
  return people;
}

void CharacterSpeachBubble::SetText(const std::string& words, const Rect& speaker,
                                    const std::vector<Rect>& taken) {
  label->SetText(words);
  const Vector2 size = label->Layout().bounds().Max() - label->Layout().bounds().Min() + 2.0f * margin;
  rect().SetSize(size);

  const Vector2 half = size / 2.0f + Vector2(apart), window = Farthest();
  const Vector2 away = (speaker.Max() - speaker.Min() + size) / 2.0f + Vector2(reach);
  float least = INFINITY;
  Vector2 best{0};
  for (const Vector2 side : sides) {
    for (const float along : {0.0f, 0.15f, -0.15f, 0.3f, -0.3f, 0.42f, -0.42f}) {
      const Vector2 middle = glm::clamp(
          speaker.Center() + side * away + Vector2(side.y, side.x) * along * size, -window, window);
      const Rect place{middle.x - half.x, middle.y - half.y, 2 * half.x, 2 * half.y};
      float covered = 0;
      for (const Rect& other : taken) covered += Shared(place, other);
      if (covered >= least) continue;
      least = covered;
      best = side;
      beside_ = middle - speaker.Center();
    }
  }
  PointAtHer(best);
}

void CharacterSpeachBubble::PointAtHer(Vector2 side) {
  const Vector2 edge = rect().size / 2.0f + Vector2(reach - tip->size.y / 2);
  const Vector2 most = glm::max(rect().size / 2.0f - Vector2(tip->size.x) - margin / 2.0f, Vector2(0));
  tip->SetOffset(-side * edge + (Vector2(1) - glm::abs(side)) * glm::clamp(-beside_, -most, most));
  tip->SetLocalEuler({0, 0, -glm::degrees(std::atan2(side.x, side.y))});
}
