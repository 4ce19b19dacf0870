// A short message in front of everything, which disappears by itself and doesn't block the game.
//
// Several messages are shown one after another, each for a shorter time while others wait. If the visible
// message is sent again, it stays longer.
#pragma once

#include <deque>
#include <functional>

#include "engine/scene/Animator.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

namespace Orvane::Utils {

class Toast : public Component {
 public:
  Ref<Animator> animator;  // has the states "In" and "Out"; shows nothing at first
  Ref<Label> text;
  Ref<RectTransform> panel;    // sized to fit the text
  Vector2 padding{48, 26};     // from the text to the panel's edge
  float duration = 2;          // seconds
  float longDuration = 5;      // for an answer that the player waited for
  float shortestDuration = 1;  // while other messages wait

  // If the scene has no toast, the message is only logged.
  static void ShowMessage(const std::string& msg, bool isLong = false);

  // On a phone, the system's own messages are used instead. The function returns false if it couldn't show
  // the message.
  using Phone = std::function<bool(const std::string& msg)>;
  static void LetPhoneShow(Phone phone);

  void OnCreated() override;
  void OnFrame() override;

  FIELDS(animator, text, panel, padding, duration, longDuration, shortestDuration)

 private:
  struct Message {
    std::string text;
    bool isLong = false;

    bool operator==(const Message&) const = default;
  };
  std::deque<Message> messages_;  // the first one is visible
  double since_ = 0;

  void Say(const Message& message);
  void ShowFirst();
};

}  // namespace Orvane::Utils
