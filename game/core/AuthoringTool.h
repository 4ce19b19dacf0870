// Whether the game runs for who makes it: a part of it was opened alone, or the whole of it with "--author",
// or its content is only loaded and not played. Some settings of the content hold only there, so that one can
// try what no player meets.
#pragma once

class AuthoringTool {
 public:
  static bool isOpen();
  static void Open();  // until the program ends
};
