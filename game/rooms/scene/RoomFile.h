// A room is described by two files. People write content/rooms/NAME.json. The scripts that take its pictures
// write their measures, pictures/rooms/NAME/room.json. Plan combines both. A thing's pictures have its name
// and that of the look, as in "rug_0". A thing without measures is left out.
//
//   {
//     "displayName": "LivingRoom",
//     "gifts": {"gifts": [{"giftType": "Coins", "amount": 500}]},
//     "groups": [
//       {"title": "A place to sit", "says": ["Now sit down!"], "items": [
//         {"name": "rug", "autoSelect": true, "says": ["So soft!"]},
//         {"name": "sofa", "price": 3, "needs": ["rug"], "wish": "A sofa would be nice."}
//       ]}
//     ],
//     "items": [{"name": "plant", "price": {"cost": 200, "currency": "coins"}}],
//     "scenes": [{"expressionString": "o('sofa')", "beats": [{"goTo": "sofa", "sits": true}]}],
//     "markers": [{"name": "the door", "position": [3.4, -1.2, 0]}],
//     "sceneName": "Attic", "backgroundColor": "#3B1C47"
//   }
//
// A group opens when everything in the one before it is owned. Things outside of the groups don't wait for
// any. A price is in stars, unless it names its currency. Words that the player reads are keys of the texts.
//
// A room is shown in content/scenes/Room.json, unless it names a scene of its own: a copy of that one, with
// something else around the house.
#pragma once

#include <optional>

#include "game/economy/Gift.h"
#include "game/rooms/character/AnimationBeats.h"
#include "game/rooms/scene/GraphicsSceneConfig.h"

struct RoomFile {
  struct Price : SingleCurrencyPrice {
    Price() : SingleCurrencyPrice{.cost = 1, .currency = CurrencyType::diamonds} {}

    void ReadStored(const Json& stored, FieldReader& reader);
  };

  struct Item {
    std::string name, displayName;
    Price price;
    std::vector<std::string> needs;
    bool autoSelect = false;
    std::string invitation;         // to spend the first star on it; comes before the next stage's messages
    std::string wish;               // said while it can be bought
    std::vector<std::string> says;  // said once it was bought
    std::string animation;          // settings for its arrival; empty: those with the thing's name
    std::optional<VisualObjectOverride> button;
    bool isMarkersAbove = true;  // these three: see SceneObjectsDB
    std::string thumbnailNamePrefix, iconSpriteName;

    FIELDS(name, displayName, price, needs, autoSelect, invitation, wish, says, animation, button,
           isMarkersAbove, thumbnailNamePrefix, iconSpriteName)
  };

  struct Group {
    std::string title;
    std::vector<std::string> says;  // once everything in it is owned, instead of the last thing's words
    std::vector<Item> items;

    FIELDS(title, says, items)
  };

  std::string displayName;  // completes the keys "RoomName/..." and "RoomDesc/..." of the texts
  GiftsDefinition gifts;    // for completing the room
  std::vector<Group> groups;
  std::vector<Item> items;                       // outside of all groups
  std::vector<AnimationBeats::Sequence> scenes;  // played by the people who live there
  std::vector<AnimationBeats::Marker> markers;   // places for the scenes
  std::string sceneName;                         // empty: the scene that rooms share
  Color backgroundColor{0, 0, 0, 1};             // seen where the scene draws nothing

  FIELDS(displayName, gifts, groups, items, scenes, markers, sceneName, backgroundColor)

  // Empty if the file is missing or damaged; the log says why.
  static std::optional<RoomFile> Read(const std::string& room);

  std::vector<Group> AllGroups() const;  // the groups, then one without a title for all other things

  // The room with all its things. Empty if its measures are missing or damaged; the log says why.
  std::optional<GraphicsSceneConfig> Plan(const std::string& room) const;
};
