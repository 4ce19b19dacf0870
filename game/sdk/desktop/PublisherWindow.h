// The game's window, for the publisher's Java: shows its panels one after the other, its toasts and pages.
#pragma once

#include <deque>

#include "engine/java/Java.h"
#include "game/sdk/desktop/PublisherPanel.h"

namespace Orvane::Desktop {

class PublisherWindow : public Component {
 public:
  // To which question, what the player did, and what was typed.
  using Answer = Callback<int, const std::string&, const std::string&>;

  void Use(Answer answer) { answer_ = std::move(answer); }

  // A call of the interface domivo.HostActivity.Window.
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
