#include "game/shell/OwnPages.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "game/core/ConfigBase.h"

namespace {

constexpr double timeToOpen = 3;  // seconds that a browser may take to show a page

struct OpenedPage {
  std::string page;
  double time = 0;
};
Static<OpenedPage> last;

}  // namespace

bool OwnPages::Open(const std::string& page) {
  double now = Clock::RealTime();
  if (page == last->page && now - last->time < timeToOpen) return false;
  *last = {page, now};
  const std::string& address = ConfigBase::instance()->pagesAddress;
  bool onTheWeb = address.find("://") != std::string::npos;
  Application::OpenPage(Concat(address, "/", page, "/", onTheWeb ? "" : "index.html"));
  return true;
}
