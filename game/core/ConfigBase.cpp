#include "game/core/ConfigBase.h"

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/net/WebAddress.h"
#include "engine/scene/World.h"
#include "game/core/AuthoringTool.h"

namespace {

Static<Ref<ConfigBase>> loaded;

struct Publisher {
  ConfigBase::GetAppInfo* getAppInfo = nullptr;

  void NextProgram() {}
};
Static<Publisher> publisher;

}  // namespace

// Never null. If the asset is missing, all settings keep their defaults and an error is logged.
ConfigBase* ConfigBase::instance() {
  if (*loaded) return *loaded;
  *loaded = Assets::Load<ConfigBase>("Config");
  if (!*loaded) {
    Log::Error("there is no configuration \"Config\"");
    *loaded = Assets::Add("Config", std::make_unique<ConfigBase>());
  }
  const std::string& active = (*loaded)->activeConfig;
  if (active.empty()) return *loaded;
  if (auto* other = Assets::Load<ConfigBase>(active)) *loaded = other;
  return *loaded;
}

void ConfigBase::LetAskPublisher(GetAppInfo* getAppInfo) {
  publisher->getAppInfo = getAppInfo;
}

int ConfigBase::adStartLevel() const {
  constexpr int usual = 3;
  if (!publisher->getAppInfo) return usual;
  std::string text = publisher->getAppInfo("ad_start_level", ToText(usual));
  int level = usual;
  auto end = std::from_chars(text.data(), text.data() + text.size(), level);
  if (end.ec == std::errc() && end.ptr == text.data() + text.size()) return level;
  Log::Warning("the publisher's ad_start_level is not a number: ", text);
  return usual;
}

bool ConfigBase::debug() const {
  return isDebug && (AuthoringTool::isOpen() || isDebugOnDevice);
}

bool ConfigBase::isFakePlayerIdOn() const {
  return AuthoringTool::isOpen() && !AuthoringTool::isPart() && fakePlayerId && !playerId.empty();
}

const std::string& ConfigBase::printAppName() const {
  return appNameOverrideForPrint.empty() ? appName : appNameOverrideForPrint;
}

bool ConfigBase::QvOfficialUserEnabled() const {
  return QvOfficialUserEnabled_ && AuthoringTool::isOpen();
}

bool ConfigBase::IsSyncEnabledInCurrentScene() const {
  auto scenes = World::Scenes();
  return menuSceneName.empty() || (!scenes.empty() && scenes.back()->name == menuSceneName);
}

std::string ConfigBase::WithPlayer(const std::string& page, const std::string& playerName,
                                   const std::string& appName, const std::string& pid) const {
  std::string url = Concat(page, "?player_name=", UrlEncoded(playerName), "&game=", UrlEncoded(appName));
  return pid.empty() ? url : Concat(url, "&player_id=", UrlEncoded(pid));
}

std::string ConfigBase::GetSuggestionUrl(const std::string& playerName, const std::string& appName,
                                         const std::string& pid) const {
  return WithPlayer(suggestionUrl, playerName, appName, pid);
}

std::string ConfigBase::GetBugReportUrl(const std::string& playerName, const std::string& appName,
                                        const std::string& pid) const {
  return WithPlayer(bugReportUrl, playerName, appName, pid);
}

std::string ConfigBase::GetMatchServerAppName() const {
  bool testing = !returnSameMatchServerAppNameWhenDebug && debug();
  return matchServerApp + (testing ? "testing" : "");
}

void ConfigBase::SetAudioMixerValues(bool isMusicOff, bool isSoundFXOff) const {
  if (!masterMixer) return;
  masterMixer->Set("MusicVolume", isMusicOff ? AudioMixer::silence : 0);
  masterMixer->Set("SfxVolume", isSoundFXOff ? AudioMixer::silence : 0);
}
