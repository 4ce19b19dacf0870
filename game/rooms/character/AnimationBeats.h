// What the people of a room do, as one writes it: beat after beat, each of them what happens at once.
//
//   {"goTo": "sofa", "sits": true},
//   {"play": "Bounce", "seconds": 3.2},
//   {"lookAt": "lamp", "say": "Now I can sew\nwhen it is dark."}
//
// Places are called like the things that stand there. "you" is whoever plays: before her, where one sees her
// best. AnimationSequence.h makes the tracks of it.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"

struct AnimationBeats {
  struct Beat {
    std::string character = "Mia";
    std::string goTo;    // first, by whatever way there is
    bool sits = false;   // on it
    std::string lookAt;  // with her head; with all of her, unless she sits
    std::string play;    // a move of the model
    float seconds = 0;   // 0: as long as the move takes
    std::string say;     // a key of the texts

    FIELDS(character, goTo, sits, lookAt, play, seconds, say)
  };

  struct Sequence {
    std::string animationName;
    std::string expressionString;  // when it can play: o('sofa') is owned, u('sofa') can be bought
    std::vector<std::string> openAnimationFor;  // the things that it follows on once they are bought: "thing"
    std::vector<Beat> beats;

    FIELDS(animationName, expressionString, openAnimationFor, beats)
  };
};
