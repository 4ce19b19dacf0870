// Brings the publisher to a desktop: starts Java beside the game once the first picture is seen, and puts our
// own publisher in front of it. Until then, and for good on a computer without Java, the game plays as it
// does with nobody behind it.
//
// content/publisher/ has what a tester can change. What was paid is remembered in the file "publisher" beside
// the game's own.
#pragma once

#include "game/sdk/desktop/PublisherWindow.h"

namespace Orvane::Desktop {

class DesktopPublisher : public Component {
 public:
  Ref<PublisherWindow> window;

  // For the program itself: without this word there is no publisher, as most tests want it.
  static void LetStart();
  static bool IsComing();  // it may still join

  void OnStarted() override;

  FIELDS(window)

 private:
  Steps Start();
  void Join(Java& java);
};

// The components of this folder that content can name.
void RegisterDesktop();

}  // namespace Orvane::Desktop
