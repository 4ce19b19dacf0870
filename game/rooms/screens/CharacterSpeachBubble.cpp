#include "game/rooms/screens/CharacterSpeachBubble.h"

#include "engine/scene/Screen.h"
#include "engine/ui/Button.h"

namespace {

Rect Around(const RectTransform& shown) {
  const auto corners = shown.WorldCorners();
  const Vector2 low(corners[0]), high(corners[2]);
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect Grown(const Rect& rect, float by) {
  return {rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by};
}

}  // namespace

void CharacterSpeachBubble::Show(const std::string& words, Vector2 head, const Object& screen) {
  object().SetActive(!words.empty());
  if (words != words_ && !words.empty()) SetText(words, head, screen);
  words_ = words;
  transform().SetPosition(Vector3(head + beside_, 0));
  const float most = rect().rect().width / 2 - tip->rect().width - margin.x / 2;
  tip->SetOffset({std::clamp(-beside_.x, -most, most), tip->offset.y});
}

void CharacterSpeachBubble::SetText(const std::string& words, Vector2 head, const Object& screen) {
  label->SetText(words);
  const Vector2 size = label->Layout().bounds().Max() - label->Layout().bounds().Min() + 2.0f * margin;
  rect().SetSize(size);

  std::vector<Rect> buttons;
  for (const Button* button : screen.GetAllBelow<Button>()) {
    if (button->enabled()) buttons.push_back(Around(static_cast<RectTransform&>(button->transform())));
  }
  const Vector2 window = Screen::Size() / 2.0f - size / 2.0f - Vector2(apart);
  const float height = tip->size.y / 2 - tip->offset.y + size.y / 2;
  std::optional<Vector2> free;
  for (float up = 0; up <= 300 && !free; up += 60) {
    for (const float aside : {0.0f, 0.3f, -0.3f, 0.42f, -0.42f}) {
      const Vector2 middle = glm::clamp(head + Vector2(aside * size.x, height + up), -window, window);
      const Rect place = Grown({middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y}, apart);
      if (std::ranges::any_of(buttons, [&](const Rect& button) { return button.Meets(place); })) continue;
      free = middle;
      break;
    }
  }
  beside_ = free.value_or(glm::clamp(head + Vector2(0, height), -window, window)) - head;
}
