// Holds back the thanks for purchases as long as an object of this class exists. They replace the screen in
// front, so create one of these while that would spoil what the player sees or does.
//
// The thanks open in the next frame in which nothing holds them back. So one sequence can end and another
// begin without thanks in between.
#pragma once

class ThanksHeldBack {
 public:
  ThanksHeldBack();
  ThanksHeldBack(const ThanksHeldBack&) = delete;
  ~ThanksHeldBack();
};
