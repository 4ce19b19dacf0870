// Events that run online for a limited time.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct OnlineEvent final {
  struct ButtonList final {
    Text text = "";
    Text url = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, text), (2, url))
  };

  struct DataPoint final {
    Text name = "";
    Text data_string = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, data_string))
  };

  struct EventMessage final {
    Text sender_image = "";
    Text promoted_player_image = "";
    Text promoted_player_name = "";
    Text title = "";
    Text open_link = "";
    Text message = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, sender_image), (2, promoted_player_image), (3, promoted_player_name), (4, title),
                  (5, open_link), (6, message))
  };

  struct InfoPanel final {
    Text imageUrl = "";
    Text title = "";
    Text footer = "";
    Text main = "";
    List<ButtonList> buttonList = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, imageUrl), (2, title), (3, footer), (4, main), (5, buttonList))
  };

  int64_t startTimeTimestamp = 0;
  int64_t endTimeTimestamp = 0;
  Text name = "";
  Text eventId = "";
  int32_t min_client_version = 0;
  List<DataPoint> data = Empty;
  Text imageUrl = "";
  Text description = "";
  List<InfoPanel> panel = Empty;
  List<EventMessage> messages = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, startTimeTimestamp), (2, endTimeTimestamp), (3, name), (4, eventId),
                (5, min_client_version), (6, data), (7, imageUrl), (8, description), (9, panel),
                (10, messages))
};

struct OnlineEventsList final {
  int64_t serverTimeTimestamp = 0;
  List<OnlineEvent> eventsList = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, serverTimeTimestamp), (2, eventsList))
};

struct OnlineEventMessageList final {
  List<OnlineEvent::EventMessage> messages = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, messages))
};

}  // namespace ProtoModels
