// A line of text that the player can edit. A tap starts the editing and sets the caret; Enter, the back key
// or a touch elsewhere ends it.
#pragma once

#include <string>
#include <string_view>

#include "engine/ui/InputModule.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerEvents.h"

namespace engine {

class TextField : public Component, public PointerClickHandler {
 public:
  std::string text;
  int limit = 0;  // in characters; 0: no limit
  bool interactable = true;
  Ref<Label> label;          // shows the text
  Ref<RectTransform> caret;  // a child of the label; it gets the height of the line
  Ref<Object> hint;          // shown while there is no text
  CallList onChange;         // called with the text
  CallList onSubmit;         // called with the text when Enter is pressed

  // The field that is being edited, or null. Meanwhile the application shows a phone's keyboard.
  static TextField* Current();
  static void LeaveUnlessAt(const Object* touched);  // unless touched is the field or below it

  void SetText(std::string_view to);
  void Enter();
  void Leave();

  void OnText(std::string_view typed);
  void OnKey(KeyCode key);

  void OnFieldsWritten() override;
  void OnFrame() override;
  void OnDisabled() override { Leave(); }
  void OnPointerClick(const PointerEvent& event) override;

  FIELDS(text, limit, interactable, label, caret, hint, onChange, onSubmit)

 private:
  size_t place_ = 0;  // of the caret, in bytes
  float blink_ = 0;

  void Changed();
  void Show();
};

}  // namespace engine
