// Whether the game runs for who makes it: a part of it was opened alone, or the whole of it with "--author",
// or its content is only loaded and not played. Some settings of the content hold only there, so that one can
// try what no player meets.
#pragma once

class AuthoringTool {
 public:
  static bool isOpen();
  static bool isPart();

  // Either until the program ends. A part shows progress that is made up, which no account shall get. Where
  // content lets one play the whole game as somebody else (ConfigBase::playerId), it has a folder for that
  // alone: his account and one's own progress would take each other's place.
  static void OpenPart();
  static void Open();
};
