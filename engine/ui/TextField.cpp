#include "engine/ui/TextField.h"

#include "engine/base/Clock.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

constexpr float blinkTime = 0.5f;

Static<Ref<TextField>> current;

bool Continues(char byte) {
  return (byte & 0xC0) == 0x80;
}  // in UTF-8: not the first byte of a character

size_t Before(std::string_view text, size_t place) {
  while (place > 0 && Continues(text[--place])) {
  }
  return place;
}

size_t After(std::string_view text, size_t place) {
  if (place < text.size()) ++place;
  while (place < text.size() && Continues(text[place])) ++place;
  return place;
}

auto CountCharacters(std::string_view text) {
  return std::ranges::count_if(text, [](char byte) { return !Continues(byte); });
}

}  // namespace

TextField* TextField::Current() {
  return *current;
}

void TextField::LeaveUnlessAt(const Object* touched) {
  TextField* field = Current();
  if (!field) return;
  for (const Object* at = touched; at; at = at->parent()) {
    if (at == &field->object()) return;
  }
  field->Leave();
}

void TextField::SetText(std::string_view to) {
  if (text == to) return;
  text = to;
  place_ = text.size();
  Changed();
}

void TextField::Enter() {
  if (!interactable || !enabled()) return;
  if (Current() && Current() != this) Current()->Leave();
  *current = this;
  place_ = text.size();
  Show();
}

void TextField::Leave() {
  if (Current() != this) return;
  *current = nullptr;
  Show();
}

void TextField::OnText(std::string_view typed) {
  std::string taken;
  auto count = CountCharacters(text);
  for (size_t i = 0, next; i < typed.size(); i = next) {
    next = After(typed, i);
    bool printed = static_cast<unsigned char>(typed[i]) >= ' ' && typed[i] != '\x7f';
    if (!printed || (limit > 0 && count >= limit)) continue;
    taken += typed.substr(i, next - i);
    ++count;
  }
  if (taken.empty()) return;
  text.insert(place_, taken);
  place_ += taken.size();
  Changed();
}

void TextField::OnKey(KeyCode key) {
  size_t from = place_, to = place_;
  switch (key) {
    case KeyCode::Left:
      place_ = Before(text, place_);
      return Show();
    case KeyCode::Right:
      place_ = After(text, place_);
      return Show();
    case KeyCode::Home:
      place_ = 0;
      return Show();
    case KeyCode::End:
      place_ = text.size();
      return Show();
    case KeyCode::Back:
      return Leave();
    case KeyCode::Enter:
      Leave();
      return onSubmit.Run(text);
    case KeyCode::Backspace:
      from = Before(text, place_);
      break;
    case KeyCode::Delete:
      to = After(text, place_);
      break;
  }
  if (from == to) return;
  text.erase(from, to - from);
  place_ = from;
  Changed();
}

void TextField::Changed() {
  Show();
  onChange.Run(text);
}

void TextField::OnFieldsWritten() {
  place_ = text.size();
  Show();
}

void TextField::OnPointerClick(const PointerEvent& event) {
  Enter();
  if (Current() != this || !label) return;
  if (auto finger = ScreenToLocal(label->transform(), event.position))
    place_ = label->Layout().PlaceAt(*finger);
  Show();
}

void TextField::OnFrame() {
  if (Current() != this || !caret) return;
  blink_ += Clock::UnscaledFrameTime();
  if (auto* shown = caret->object().Get<Drawable>())
    shown->visible = std::fmod(blink_, 2 * blinkTime) < blinkTime;
}

void TextField::Show() {
  bool typing = Current() == this;
  if (label) label->SetText(text);
  if (hint) hint->SetActive(text.empty() && !typing);
  if (!caret) return;
  blink_ = 0;
  if (auto* shown = caret->object().Get<Drawable>()) shown->visible = typing;
  if (!typing || !label) return;
  auto at = label->Layout().CaretAt(place_);
  caret->SetActualSize({caret->rect().width, at.height});
  caret->SetLocalPosition(Vector3(at.bottom + Vector2(0, at.height) * caret->pivot, 0));
}

}  // namespace engine
