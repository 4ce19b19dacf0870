#include "game/spare/FriendRequests.h"

using Backend = QvServerRequestsBackend;

std::string Backend::FacebookInviteFriends::GetUrl() {
  UrlBuilder url = To(constants().FBInvitableFriendsPath).addParams("app", app).addParams("pid", pid);
  return Signed(url.addParams("pages", pagesToFetch));
}

std::string Backend::FacebookPlayingFriends::GetUrl() {
  return Signed(To(constants().FBPlayingFriendsPath).addParams("app", app).addParams("pid", pid));
}

std::string Backend::QvServerGetFriendProfiles::GetUrl() {
  UrlBuilder url = To(constants().getFriendProfilesPath).addParams("app", app).addParams("pid", pid);
  return Signed(url.addParams("filename", files));
}

Backend::QvServerPlayerMessages::QvServerPlayerMessages() : app(constants().appName) {
  pid = "";
}

std::string Backend::QvServerPlayerMessages::GetUrl() {
  return Signed(To(constants().PlayerGetMessagesPath).addParams("app", app).addParams("pid", pid));
}

std::string Backend::QvServerMarkMessagesAsRead::GetUrl() {
  UrlBuilder url = To(constants().MarkMessageReadPath).addParams("app", app).addParams("pid", pid);
  return Signed(url.addParams("requestIds", requestIds));
}

std::string Backend::AppMessagesRequest::GetUrl() {
  return Signed(To(constants().getAppMessagesPath).addParams("app", app).addParams("playerID", pid));
}

std::string Backend::UpdateAppMessageRead::GetUrl() {
  return Signed(
      To(constants().updateAppMessagesPath).addParams("message_id", messageId).addParams("pid", pid));
}
