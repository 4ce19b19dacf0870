// Messages for the player, as the game server sends them: ServerMessages can call functions of the game,
// MessageList has those of the application.
#pragma once

#include "game/models/Leaderboards.h"
#include "game/models/Record.h"

namespace ProtoModels {

// Declares no fields itself, and preserves all that it receives.
struct MessageDetails final {
  struct MessageAttachment final {
    Text attachment = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, attachment))
  };

  struct MessageBody final {
    Text data = "";
    Text message = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((2, data), (3, message))
  };

  struct MessagePoint final {
    int64_t message_id = 0;
    int64_t sender = 0;
    int64_t player_id = 0;
    int64_t send_date_old = 0;
    Text app = "";
    bool is_read = false;
    Nested<MessageBody> message_body;
    int64_t external_id = 0;
    Text external_id_type = "";
    int64_t external_index = 0;
    Nested<MessageAttachment> attachments;
    Text title = "";
    Text sender_img = "";
    Nested<Lead::Leaderboard::Ranking> rank_obj;
    Text send_date = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, message_id), (2, sender), (4, player_id), (5, send_date_old), (6, app), (7, is_read),
                  (8, message_body), (9, external_id), (10, external_id_type), (11, external_index),
                  (12, attachments), (13, title), (14, sender_img), (15, rank_obj), (16, send_date))
  };

  UndeclaredFields undeclared;

  FIELD_NUMBERS()
};

struct MessageList final {
  List<MessageDetails::MessagePoint> messages = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, messages))
};

struct ServerMessages final {
  struct QvServerMessage final {
    // Calls a function of the game, which is registered under this key.
    struct Attachment final {
      // One argument, stored in the member with its type.
      struct Params final {
        Text stringArg = "";
        int32_t intArg = 0;
        float floatArg = 0;
        bool boolArg = false;
        UndeclaredFields undeclared;

        FIELD_NUMBERS((1, stringArg), (2, intArg), (3, floatArg), (4, boolArg))
      };

      Text functionKey;
      List<Params> args = Empty;
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, functionKey), (2, args))
    };

    struct Sender final {
      Text name;
      Text FBId = "";
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, name), (2, FBId))
    };

    Text title;
    Text message;
    Text type;
    Nested<Sender> sender;
    Text imageUrl = "";
    List<Attachment> attachments = Empty;
    Text requestId;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, title), (2, message), (3, type), (4, sender), (5, imageUrl), (6, attachments),
                  (7, requestId))
  };

  List<QvServerMessage> messages = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, messages))
};

}  // namespace ProtoModels
