// Friends and the sign-in, as the game server sends them.
#pragma once

#include "game/models/CloudSyncData.h"
#include "game/models/Record.h"

namespace ProtoModels {

struct FBLogin final {
  Text fbId;
  Text pid;  // the player's id at the game server
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, fbId), (2, pid))
};

struct FriendsProfiles final {
  struct FriendProfileData final {
    struct Picture final {
      struct Data final {
        bool is_silhouette = false;
        Text url;
        UndeclaredFields undeclared;

        FIELD_NUMBERS((1, is_silhouette, Always), (2, url))
      };

      Nested<Data> data;
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, data))
    };

    Text id;
    Text name;
    Nested<Picture> picture;
    List<CloudSyncData::CloudSyncFile> files = Empty;  // the friend's own documents
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, id), (2, name), (3, picture), (4, files))
  };

  Text myId;
  Text myName;
  Nested<FriendProfileData::Picture> myPicture;
  List<FriendProfileData> profiles = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, myId), (2, myName), (3, myPicture), (4, profiles))
};

struct InvitableFriends final {
  struct InvitableFriend final {
    struct Picture final {
      struct Data final {
        bool is_silhouette = false;
        Text url;
        UndeclaredFields undeclared;

        FIELD_NUMBERS((1, is_silhouette, Always), (2, url))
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

  List<InvitableFriend> data = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, data))
};

}  // namespace ProtoModels
