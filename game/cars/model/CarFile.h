// A car as people write it: content/cars/NAME.json.
//
//   {
//     "displayName": "Roadster",
//     "gifts": {"gifts": [{"giftType": "Coins", "amount": 500}]},
//     "parts": {
//       "Engine": {"displayName": "Engine", "thingToSay": "Listen to that!"},
//       "EngineLid": {"toSayBefore": ["Hold the nut down\nuntil it sits."]}
//     },
//     "cameraSettings": {"Engine": {"cameraDistance": -5}},
//     "pictured": ["WheelFrontLeft"],
//     "sceneName": "Beach"
//   }
//
// Parts and their pieces are listed by their names in the model, with fields of CarPartInfo and
// CarSubPartInfo (CarInfo.h). Words that the player reads are keys of the texts. A car is shown in
// content/scenes/Car.json, unless it names a scene of its own: a copy of that one.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "game/economy/Gift.h"

// Fields for existing records, which are found by name.
struct FieldsByName {
  std::vector<std::pair<std::string, std::string>> all;  // each a name, and its fields as JSON

  void ReadStored(const Json& stored, FieldReader& reader);
  FIELDS()
};

struct CarFile {
  std::string name;

  std::string displayName;    // completes the keys "RoomName/..." and "RoomDesc/..." of the texts
  GiftsDefinition gifts;      // for completing the car
  bool indexAsGroup = false;  // each part is sold once the one before it is owned
  FieldsByName parts, cameraSettings, variantGroups;
  std::vector<std::string> pictured;  // pieces shown alone in the picture of their part, instead of all of it
  std::string sceneName;              // empty: the scene that cars share

  FIELDS(displayName, gifts, indexAsGroup, parts, cameraSettings, variantGroups, pictured, sceneName)

  // Empty if the file is missing or damaged; the log says why.
  static std::optional<CarFile> Read(const std::string& car);
};
