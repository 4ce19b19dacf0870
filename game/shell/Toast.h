// A word to the player, in front of everything, that goes by itself and is in nobody's way.
//
// Several come one after the other, each as long as it takes to read when more are waiting. The one that is
// there stays longer when it is said again.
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
  Ref<Animator> animator;  // with the states "In" and "Out"; at first it shows nothing
  Ref<Label> text;
  Ref<RectTransform> panel;    // as large as the text needs
  Vector2 padding{48, 26};     // from the text to the panel's edge
  float duration = 2;          // seconds
  float longDuration = 5;      // of an answer that the player has waited for
  float shortestDuration = 1;  // while others wait

  // Only into the log where the scene has no toast.
  static void ShowMessage(const std::string& msg, bool isLong = false);

  // A phone has messages of its own, which stand in for the scene's. False: it could not show this one.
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
  std::deque<Message> messages_;  // the first is there to be read
  double since_ = 0;

  void Say(const Message& message);
  void ShowFirst();
};

}  // namespace Orvane::Utils
