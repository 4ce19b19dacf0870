// What the people of a room do, as one writes it: beat after beat, each of them what happens at once.
//
//   {"goTo": "sofa", "sits": true},
//   {"play": "Bounce", "seconds": 3.2},
//   {"lookAt": "lamp", "say": "Now I can sew\nwhen it is dark."}
//
// Mia lives there. Others come for a scene: they are there from their first beat on, where that leads them.
//
//   {"character": "Leo", "goTo": "the door", "lookAt": "Mia", "say": "Hello!"},
//   {"lookAt": "Leo", "play": "Wave"},
//   {"character": "Leo", "play": "Cheer", "meanwhile": true},
//   {"character": "Leo", "leaves": true}
//
// Places are called like the things that stand there, like the people, and like the room's markers. "you" is
// whoever plays: before her, where one sees her best. AnimationSequence.h makes the tracks of it.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "game/Engine.h"

struct AnimationBeats {
  struct Beat {
    std::string character = "Mia";  // her model has the same name, in small letters
    bool meanwhile = false;         // together with the beat before, not after it
    std::string goTo;               // first, by whatever way there is
    bool sits = false;              // on it
    std::string lookAt;             // with her head; with all of her, unless she sits. None: at you
    std::string play;               // a move of the model
    float seconds = 0;              // 0: as long as the move takes
    std::string say;                // a key of the texts
    bool leaves = false;            // at last

    FIELDS(character, meanwhile, goTo, sits, lookAt, play, seconds, say, leaves)
  };

  // For who writes it: how the room is when he tries it.
  struct TestSetup {
    std::vector<std::string> objectsToOwn;  // and nothing else

    FIELDS(objectsToOwn)
  };

  struct Sequence {
    std::string animationName;
    std::string expressionString;  // when it can play: o('sofa') is owned, u('sofa') can be bought
    std::vector<std::string> openAnimationFor;  // the things that it follows on once they are bought: "thing"
    bool leaveAfterInit = false;                // who came for it stays there afterwards
    std::optional<TestSetup> testSetup;         // none: with all things
    std::vector<Beat> beats;

    FIELDS(animationName, expressionString, openAnimationFor, leaveAfterInit, testSetup, beats)
  };

  // A place with a name where no thing stands, in metres, as art/rooms/ has them: x goes along the back wall,
  // -y towards the viewer, z up.
  struct Marker {
    std::string name;
    Vector3 position{0};

    FIELDS(name, position)
  };
};
