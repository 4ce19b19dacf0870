// A room as it is written: content/rooms/NAME.json, by people, and what the camera noted beside its pictures,
// pictures/rooms/NAME/room.json. Together they are a room's plan. A thing's pictures are called like it and
// its look, "rug_0"; without an entry in the camera's notes it is not there.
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
// A group opens when all of the one before it is owned; what stands outside of them waits for none. A price
// is in stars, unless it names its currency. Words that the player reads are keys of the texts.
//
// A room stands in content/scenes/Room.json, unless it names a scene of its own: a copy of that one, with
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
    std::string invitation;         // to spend the first star on it; the next stage's messages come after
    std::string wish;               // what is said of it while it can be bought
    std::vector<std::string> says;  // once it was bought
    std::string animation;          // of how it arrives; none: the thing's name
    std::optional<VisualObjectOverride> button;
    bool isMarkersAbove = true;  // these three: see SceneObjectsDB
    std::string thumbnailNamePrefix, iconSpriteName;

    FIELDS(name, displayName, price, needs, autoSelect, invitation, wish, says, animation, button,
           isMarkersAbove, thumbnailNamePrefix, iconSpriteName)
  };

  struct Group {
    std::string title;
    std::vector<std::string> says;  // once all of it is owned, in place of the last thing's words
    std::vector<Item> items;

    FIELDS(title, says, items)
  };

  std::string displayName;  // of the texts "RoomName/..." and "RoomDesc/..."
  GiftsDefinition gifts;    // for who has furnished all of it
  std::vector<Group> groups;
  std::vector<Item> items;                       // outside of all groups
  std::vector<AnimationBeats::Sequence> scenes;  // that whoever lives there plays
  std::vector<AnimationBeats::Marker> markers;   // for these
  std::string sceneName;                         // none: the one that rooms share
  Color backgroundColor{0, 0, 0, 1};             // where its scene shows nothing

  FIELDS(displayName, gifts, groups, items, scenes, markers, sceneName, backgroundColor)

  // None where the file is missing or damaged: the log says why.
  static std::optional<RoomFile> Read(const std::string& room);

  std::vector<Group> AllGroups() const;  // the last one, without a title, is what stands outside of them

  // The room with all its things, those in the back first. None where there are no pictures.
  std::optional<GraphicsSceneConfig> Plan(const std::string& room) const;
};
