// Shows what the publisher's Java wants to show in the game's window: its panels, one after another, its
// toasts and its pages.
#pragma once

#include <deque>

#include "engine/java/Java.h"
#include "game/sdk/desktop/PublisherPanel.h"

namespace Orvane::Desktop {

class PublisherWindow : public Component {
 public:
  // The number of the question, the player's action, and the typed text.
  using Answer = Callback<int, const std::string&, const std::string&>;

  void Use(Answer answer) { answer_ = std::move(answer); }

  // Handles a call of the Java interface domivo.HostActivity.Window.
  void Hear(const std::string& method, const JavaValues& told);

  void OnFrame() override;

 private:
  struct Waiting {
    int question;
    std::string panel, what, price;
  };

  Answer answer_;
  std::deque<Waiting> waiting_;
  Ref<PublisherPanel> front_;
};

}  // namespace Orvane::Desktop
