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
// Parts and their pieces stand there by their names in the model, with fields of CarPartInfo and
// CarSubPartInfo (CarInfo.h). Words that the player reads are keys of the texts. A car stands
// in content/scenes/Car.json, unless it names a scene of its own: a copy of that one.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "game/economy/Gift.h"

// Fields for records that are there already, found by these names.
struct FieldsByName {
  std::vector<std::pair<std::string, std::string>> all;  // a name, and JSON

  void ReadStored(const Json& stored, FieldReader& reader);
  FIELDS()
};

struct CarFile {
  std::string name;

  std::string displayName;    // of the texts "RoomName/..." and "RoomDesc/..."
  GiftsDefinition gifts;      // for who has built all of it
  bool indexAsGroup = false;  // each part is sold once the one before it is there
  FieldsByName parts, cameraSettings, variantGroups;
  std::vector<std::string> pictured;  // pieces that their part's picture shows alone; else it shows all of it
  std::string sceneName;              // none: the one that cars share

  FIELDS(displayName, gifts, indexAsGroup, parts, cameraSettings, variantGroups, pictured, sceneName)

  // None where the file is missing or damaged: the log says why.
  static std::optional<CarFile> Read(const std::string& car);
};
