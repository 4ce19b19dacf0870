#include "engine/ui/InputModule.h"

#include <map>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/scene/Guard.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Element.h"
#include "engine/ui/Group.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Shortcut.h"
#include "engine/ui/TextField.h"

namespace engine {
namespace {

struct Pointer {
  Vector2 pressPosition{0}, position{0};
  Ref<Object> pressed;    // receives the release
  Ref<Object> clickable;  // receives a click, if the pointer is released above it
  Ref<Object> draggable;  // receives the drags
  bool dragging = false;
};

struct State {
  std::map<int, Pointer> down;
  double lastPress = 0;
  Ref<Object> hovered;
  bool isShiftHeld = false;
  std::string heldLetters;
};

Static<State> state;

// The nearest object, from this one up, that handles this kind of event.
template <class Handler>
Object* HandlerOf(Object* touched) {
  auto* handler = touched ? dynamic_cast<Component*>(touched->GetAbove<Handler>()) : nullptr;
  return handler ? &handler->object() : nullptr;
}

// Sends an event to all components of the target that handle it, except those disabled meanwhile.
template <class Handler>
void Send(Object* target, void (Handler::*call)(const PointerEvent&), const PointerEvent& event) {
  if (!target) return;
  for (Component* component : std::vector(target->components())) {
    auto* handler = dynamic_cast<Handler*>(component);
    if (handler && component->enabled()) Guard(*component, [&] { (handler->*call)(event); });
  }
}

PointerEvent EventAt(int id, const Pointer& pointer, Vector2 position) {
  return {id,
          position,
          pointer.pressPosition,
          position - pointer.position,
          pointer.dragging ? pointer.draggable : nullptr,
          false,
          state->isShiftHeld};
}

// The object that a touch reaches: that of the topmost element. If that is in a group that is not
// interactable, the group's parent.
Object* Touched(Vector2 position, const Object* except = nullptr) {
  Element* element = Element::At(position, except);
  Object* touched = element ? &element->object() : nullptr;
  for (Object* at = touched; at; at = at->parent()) {
    auto* group = at->Get<Group>();
    if (group && !group->interactable) touched = at->parent();
  }
  return touched;
}

}  // namespace

void InputModule::Press(int id, Vector2 position) {
  state->lastPress = Clock::RealTime();
  Cancel(id);  // in case a release was missed
  Object* touched = Touched(position);
  TextField::LeaveUnlessAt(touched);

  Pointer pointer{position, position};
  pointer.clickable = HandlerOf<PointerClickHandler>(touched);
  pointer.draggable = HandlerOf<DragHandler>(touched);
  pointer.pressed = HandlerOf<PointerDownHandler>(touched);
  if (!pointer.pressed) pointer.pressed = pointer.clickable;
  state->down[id] = pointer;
  PointerEvent event = EventAt(id, pointer, position);
  Send(pointer.draggable, &DragHandler::OnDragPossible, event);
  Send(pointer.pressed, &PointerDownHandler::OnPointerDown, event);
}

void InputModule::Move(int id, Vector2 position) {
  auto found = state->down.find(id);
  if (found == state->down.end() || found->second.position == position) return;
  Pointer& kept = found->second;
  PointerEvent event = EventAt(id, kept, position);
  kept.position = position;

  Object* draggable = kept.draggable;
  if (!draggable || !draggable->active()) return;
  bool begins = !kept.dragging;
  if (begins) {
    float way = glm::distance(position, kept.pressPosition);
    if (way <= draggable->Get<DragHandler>()->DragThreshold()) return;
    event.dragged = draggable;
    kept.dragging = true;
    if (kept.clickable != draggable) kept.clickable = nullptr;
    if (kept.pressed != draggable) {  // a button in a list that is being scrolled
      Object* letGo = std::exchange(kept.pressed, nullptr);
      event.taken = true;
      Send(letGo, &PointerUpHandler::OnPointerUp, event);
      event.taken = false;
    }
    Send(draggable, &BeginDragHandler::OnBeginDrag, event);
  }
  Send(draggable, &DragHandler::OnDrag, event);
}

void InputModule::Release(int id, Vector2 position) {
  Move(id, position);
  auto ended = state->down.extract(id);
  if (ended.empty()) return;
  const Pointer& pointer = ended.mapped();
  PointerEvent event = EventAt(id, pointer, position);

  // Determined before any event is sent, since the release may hide the clicked object. A dragged object is
  // under the finger, so a drop goes to what lies behind it.
  Ref<Object> clicked = HandlerOf<PointerClickHandler>(Touched(position));
  Ref<Object> droppedOn;
  if (pointer.dragging) droppedOn = HandlerOf<DropHandler>(Touched(position, pointer.draggable));

  Send(pointer.pressed, &PointerUpHandler::OnPointerUp, event);
  if (clicked == pointer.clickable) Send(clicked, &PointerClickHandler::OnPointerClick, event);
  Send(droppedOn, &DropHandler::OnDrop, event);
  if (pointer.dragging) Send(pointer.draggable, &EndDragHandler::OnEndDrag, event);
}

void InputModule::Cancel(int id) {
  auto ended = state->down.extract(id);
  if (ended.empty()) return;
  const Pointer& pointer = ended.mapped();
  PointerEvent event = EventAt(id, pointer, pointer.position);
  event.taken = true;
  Send(pointer.pressed, &PointerUpHandler::OnPointerUp, event);
  if (pointer.dragging) Send(pointer.draggable, &EndDragHandler::OnEndDrag, event);
}

void InputModule::CancelAll() {
  while (!state->down.empty()) Cancel(state->down.begin()->first);
}

double InputModule::lastPress() {
  return state->lastPress;
}

void InputModule::Hover(Vector2 position) {
  Ref<Object> before = state->hovered, now = HandlerOf<MouseHandler>(Touched(position));
  state->hovered = now;
  const PointerEvent event{.position = position, .isShiftHeld = state->isShiftHeld};
  if (before != now) Send(before, &MouseHandler::OnMouseLeft, event);
  Send(now, &MouseHandler::OnMouseOver, event);
}

void InputModule::PressRight(Vector2 position) {
  Object* touched = Touched(position);
  TextField::LeaveUnlessAt(touched);
  Send(HandlerOf<MouseHandler>(touched), &MouseHandler::OnRightButton,
       {.position = position, .pressPosition = position, .isShiftHeld = state->isShiftHeld});
}

void InputModule::Wheel(Vector2 position, int steps) {
  Send(HandlerOf<MouseHandler>(Touched(position)), &MouseHandler::OnWheel,
       {.position = position, .isShiftHeld = state->isShiftHeld, .wheel = steps});
}

void InputModule::SetShift(bool isHeld) {
  state->isShiftHeld = isHeld;
}

void InputModule::Letter(char key, bool withControl) {
  if (TextField::Current()) return;
  if (!withControl && !IsHeld(key)) state->heldLetters += key;
  Shortcut::Press(key, withControl, state->isShiftHeld);
}

void InputModule::LetterUp(char key) {
  std::erase(state->heldLetters, key);
}

bool InputModule::IsHeld(char letter) {
  return state->heldLetters.find(letter) != std::string::npos;
}

void InputModule::Key(KeyCode key, bool repeated) {
  if (TextField* field = TextField::Current()) return field->OnKey(key);
  if (key == KeyCode::Back && !repeated) BackKey::Press();
}

void InputModule::KeyUp(KeyCode key) {
  if (key == KeyCode::Back) BackKey::Release();
}

void InputModule::Type(std::string_view text) {
  if (TextField* field = TextField::Current()) field->OnText(text);
}

}  // namespace engine
