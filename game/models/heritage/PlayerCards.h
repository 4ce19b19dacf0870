// The player's cards. Each is created from a template, and can gain levels.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct PlayerCards final {
  struct PlayerCardAttribute final {
    int32_t attributeType = 0;
    float level = 0;
    float experience = 0;

    FIELD_NUMBERS((1, attributeType), (2, level), (3, experience))
  };

  struct PlayerCard final {
    Text cardTemplateId;
    Text cardId;
    List<PlayerCardAttribute> attributes;

    FIELD_NUMBERS((1, cardTemplateId), (2, cardId), (3, attributes))
  };

  int32_t activeCardIndex = 0;
  List<PlayerCard> cards;

  FIELD_NUMBERS((1, activeCardIndex), (2, cards))
};

}  // namespace ProtoModels
