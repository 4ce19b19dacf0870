#include "game/sdk/desktop/DesktopPublisher.h"

#include <future>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/java/Jvm.h"
#include "engine/store/Files.h"
#include "game/core/Localization.h"
#include "game/sdk/bridge/JavaClientFactory.h"
#include "game/sdk/bridge/PhoneToasts.h"
#include "game/sdk/desktop/PublisherVideo.h"

namespace Orvane::Desktop {
namespace {

Static<bool> mayStart;

std::string Text(const std::string& name) {
  return Content::Read(Concat("publisher/", name, ".txt")).value_or("");
}

}  // namespace

void DesktopPublisher::LetStart() {
  *mayStart = true;
}

bool DesktopPublisher::IsComing() {
  return *mayStart && !OrvaneClientFactory::IsThere() && OrvaneClientFactory::WhyMissing().empty();
}

void DesktopPublisher::OnStarted() {
  if (*mayStart) Run(Start());
}

Steps DesktopPublisher::Start() {
  co_await EndOfFrame{};
  auto starting = std::async(std::launch::async, [] { return &Jvm::Start(); });
  while (starting.wait_for(std::chrono::seconds(0)) != std::future_status::ready) co_await NextFrame{};
  const char* told = "There is no shop: it needs Java, which could not start here.";
  try {
    Java& java = *starting.get();
    told = "There is no shop: its files can't be read.";
    Join(java);
  } catch (const std::exception& why) {
    Log::Warning("there is no shop: ", why.what());
    OrvaneClientFactory::GiveUp(Utils::Localization::GetTranslation(told));
  }
}

void DesktopPublisher::Join(Java& java) {
  auto hear = [shown = window](const std::string& method, const JavaValues& told) {
    if (shown) shown->Hear(method, told);
  };
  JavaObject activity = java.New("domivo.HostActivity",
                                 {java.Implement("domivo.HostActivity$Window", hear), Text("application"),
                                  Text("payPoints"), Text("codes"), Files::PathOf("publisher")});
  window->Use([&java, activity](int question, const std::string& done, const std::string& typed) {
    java.Call(activity, "hear", {question, done, typed});
  });
  OrvaneClientFactory::Use(std::make_shared<Android::JavaClientFactory>(java));
  Android::UsePhoneToasts(java);
}

void RegisterDesktop() {
  Register<DesktopPublisher>();
  Register<PublisherPanel>();
  Register<PublisherVideo>();
  Register<PublisherWindow>();
}

}  // namespace Orvane::Desktop
