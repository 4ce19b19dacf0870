#include "game/shell/OwnPages.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "game/core/ConfigBase.h"
#include "game/core/Localization.h"
#include "game/shell/Toast.h"

using Orvane::Utils::Localization;

namespace {

constexpr double timeToOpen = 3;  // seconds that a browser may take to show a page

struct OpenedPage {
  std::string page;
  double time = 0;
};
Static<OpenedPage> last;

void SayWhenNot(bool opened) {
  if (opened) return;
  Orvane::Utils::Toast::ShowMessage(Localization::GetTranslation("No browser could be opened."));
}

}  // namespace

// Each language has its own section of a page. English comes first, for players of any other language.
bool OwnPages::Open(const std::string& page) {
  double now = Clock::RealTime();
  if (page == last->page && now - last->time < timeToOpen) return false;
  *last = {page, now};
  const std::string& address = ConfigBase::instance()->pagesAddress;
  const char* file = address.find("://") == std::string::npos ? "index.html" : "";
  Application::OpenPage(Concat(address, "/", page, "/", file, "#", Localization::SystemLanguage()),
                        SayWhenNot);
  return true;
}
