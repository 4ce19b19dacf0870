// Provides the publisher on a desktop: starts Java in the background after the first picture, and connects
// the game to our own publisher. Until then, and permanently on a computer without Java, the game runs as if
// there is no publisher.
//
// content/publisher/ contains files that a tester can change. Payments are remembered in the file "publisher"
// beside the game's own files.
#pragma once

#include "game/sdk/desktop/PublisherWindow.h"

namespace Orvane::Desktop {

class DesktopPublisher : public Component {
 public:
  Ref<PublisherWindow> window;

  // Called by the program itself. Without this call there is no publisher, which is what most tests want.
  static void LetStart();
  static bool IsComing();  // it may still start

  void OnStarted() override;

  FIELDS(window)

 private:
  Steps Start();
  void Join(Java& java);
};

// Registers the components of this folder that content can name.
void RegisterDesktop();

}  // namespace Orvane::Desktop
