// How content describes what the people of a room do: as beats, which are played one after the other. All
// that is in one beat happens at once.
//
//   {"goTo": "sofa", "sits": true},
//   {"play": "Bounce", "seconds": 3.2},
//   {"lookAt": "lamp", "say": "Now I can sew\nwhen it is dark."}
//
// Mia lives in the room. Others are guests, who come for a scene. A guest appears with the first beat, at the
// place that this beat leads to.
//
//   {"character": "Leo", "goTo": "the door", "lookAt": "Mia", "say": "Hello!"},
//   {"lookAt": "Leo", "play": "Wave"},
//   {"character": "Leo", "play": "Cheer", "meanwhile": true},
//   {"character": "Leo", "leaves": true}
//
// A place is named after the thing or person there, or after one of the room's markers. "you" is the player;
// as a place, it is the spot where the player sees Mia best. AnimationSequence.h turns the beats into tracks.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "game/Engine.h"

struct AnimationBeats {
  struct Beat {
    std::string character = "Mia";  // the model has the same name, in lower case
    bool meanwhile = false;         // happens together with the beat before, not after it
    std::string goTo;               // where the character goes first
    bool sits = false;              // sits down there
    std::string lookAt;             // turns the head, and the body unless sitting; empty: "you"
    std::string play;               // a move of the model
    float seconds = 0;              // 0: as long as the move takes
    std::string say;                // a key of the texts
    bool leaves = false;            // leaves the room at the end

    FIELDS(character, meanwhile, goTo, sits, lookAt, play, seconds, say, leaves)
  };

  // For authors: the state of the room in which they try out the scene.
  struct TestSetup {
    std::vector<std::string> objectsToOwn;  // no other things are owned

    FIELDS(objectsToOwn)
  };

  struct Sequence {
    std::string animationName;
    std::string expressionString;  // when it can play: o('sofa') is owned, u('sofa') can be bought
    std::vector<std::string> openAnimationFor;  // plays after one of these is bought: that is "thing"
    bool leaveAfterInit = false;                // guests stay in the room after the scene
    std::optional<TestSetup> testSetup;         // without one, all things are owned
    std::vector<Beat> beats;

    FIELDS(animationName, expressionString, openAnimationFor, leaveAfterInit, testSetup, beats)
  };

  // A named place without a thing. It is in metres, with the axes of art/rooms/: x goes along the back wall,
  // -y towards the viewer, z up.
  struct Marker {
    std::string name;
    Vector3 position{0};

    FIELDS(name, position)
  };
};
