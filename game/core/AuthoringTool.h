// Tells whether the game was started by its developers: a part of it was opened alone, the whole game was
// started with "--author", or its content was loaded without being played. Some settings of the content take
// effect only then, so that developers can try what players never see.
#pragma once

class AuthoringTool {
 public:
  static bool isOpen();
  static bool isPart();

  // Each call holds until the program ends. A part opened alone shows made-up progress, which must never
  // reach an account. When the configuration makes the whole game play as another account
  // (ConfigBase::playerId), that account gets a folder of its own, so that it and the developer's own
  // progress don't overwrite each other.
  static void OpenPart();
  static void Open();
};
