#include "game/server/PlayerRequests.h"

#include "game/core/ConfigBase.h"
#include "game/core/QvUtil.h"
#include "game/persistence/QvUID.h"
#include "game/profile/QvPlayerSettings.h"

QvServerRequestsBackend::IdRequest::IdRequest() : IdRequest(*QvPlayerSettings::instance()->Model()) {}

QvServerRequestsBackend::IdRequest::IdRequest(const ProtoModels::PlayerModel& player)
    : installId(QvUID::InstallId()), app(constants().appName) {
  const std::string& suffix = ConfigBase::instance()->facebookAppPlayerSuffix;
  const std::string facebook = player.facebookPlayerId.value_or(""),
                    apple = player.applePlayerId.value_or("");
  if (QvUtil::HasText(facebook)) {
    fbIdForApp = facebook + suffix;
  } else if (QvUtil::HasText(apple)) {
    fbIdForApp = Concat(apple, "-apl-", suffix);
  }
}

std::string QvServerRequestsBackend::IdRequest::GetUrl() {
  UrlBuilder url = To(constants().getIdUrlPath).addParams("installId", installId).addParams("app", app);
  if (!fbId.empty()) url.addParams("fbId", fbId);
  if (!fbIdForApp.empty()) url.addParams("fbIdForApp", fbIdForApp);
  if (!gId.empty()) url.addParams("gId", gId);
  return Signed(url);
}

bool QvServerRequestsBackend::IdRequest::ParseResponse(const std::string& bytes) {
  return ProtoRequest::ParseResponse(bytes) && !response()->pid.value_or("").empty();
}

std::string QvServerRequestsBackend::NonceRequest::GetUrl() {
  return To(constants().nonceUrlPath).ToString();
}
