// A profile from Facebook, a mailbox, and the answer to a call.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct FBPlayerProfile final {
  struct Picture final {
    struct Data final {
      bool is_silhouette = false;
      Text url;
      int32_t width = 0;
      int32_t height = 0;
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, is_silhouette, Always), (2, url), (3, width), (4, height))
    };

    Nested<Data> data;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, data))
  };

  Text id;
  Text name;
  Nested<Picture> picture;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, id), (2, name), (3, picture))
};

struct MailMessages final {
  struct Message final {
    Text senderName;
    Text text;
    bool isRead = false;
    int64_t timeReceived = 0;
    int64_t timeRead = 0;
    Text action;

    FIELD_NUMBERS((1, senderName), (2, text), (3, isRead), (4, timeReceived), (5, timeRead), (6, action))
  };

  List<Message> messages;

  FIELD_NUMBERS((1, messages))
};

}  // namespace ProtoModels

namespace FBModels {

using ProtoModels::Text;
using ProtoModels::UndeclaredFields;

// The answer to a call, for the callback with that handle.
struct Response final {
  Text callbackHandle;
  Text status;
  Text data = "";
  Text error = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, callbackHandle), (2, status), (3, data), (4, error))
};

}  // namespace FBModels
