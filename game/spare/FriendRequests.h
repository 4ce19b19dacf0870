// Friends and messages. The game doesn't use these requests.
#pragma once

#include "game/models/FriendsProfiles.h"
#include "game/models/ServerAnswers.h"
#include "game/models/ServerMessages.h"
#include "game/server/QvServerRequestsBackend.h"

class QvServerRequestsBackend::FacebookInviteFriends : public ProtoRequestPid<ProtoModels::InvitableFriends> {
 public:
  ProtoModels::Text app;
  int32_t pagesToFetch = 0;

  std::string GetUrl() override;
};

class QvServerRequestsBackend::FacebookPlayingFriends
    : public ProtoRequestPid<ProtoModels::InvitableFriends> {
 public:
  ProtoModels::Text app;

  std::string GetUrl() override;
};

class QvServerRequestsBackend::QvServerGetFriendProfiles
    : public ProtoRequestPid<ProtoModels::FriendsProfiles> {
 public:
  ProtoModels::Text app;
  std::vector<ProtoModels::Text> files;  // the documents to fetch

  std::string GetUrl() override;
};

class QvServerRequestsBackend::QvServerPlayerMessages : public ProtoRequestPid<ProtoModels::ServerMessages> {
 public:
  ProtoModels::Text app;

  QvServerPlayerMessages();
  std::string GetUrl() override;
};

class QvServerRequestsBackend::QvServerMarkMessagesAsRead
    : public ProtoRequestPid<ProtoModels::StatusMessage> {
 public:
  ProtoModels::Text app, requestIds;

  std::string GetUrl() override;
};

class QvServerRequestsBackend::AppMessagesRequest : public ProtoRequestPid<ProtoModels::MessageList> {
 public:
  ProtoModels::Text app;

  std::string GetUrl() override;
};

class QvServerRequestsBackend::UpdateAppMessageRead : public ProtoRequestPid<ProtoModels::StatusMessage> {
 public:
  ProtoModels::Text messageId;

  std::string GetUrl() override;
};
