#include "game/sdk/desktop/PublisherWindow.h"

#include "engine/base/Log.h"
#include "game/core/Localization.h"
#include "game/shell/OwnPages.h"
#include "game/shell/Toast.h"

namespace Orvane::Desktop {

using Utils::Localization;

void PublisherWindow::Hear(const std::string& method, const JavaValues& told) {
  auto text = [&](size_t place) { return told.at(place).As<std::string>(); };
  if (method == "say") return Utils::Toast::ShowMessage(Localization::GetTranslation(text(0)));
  if (method == "warn") return Log::Error("publisher/", text(0));
  if (method == "open") return void(OwnPages::Open(text(0)));
  if (method == "show") waiting_.push_back({told.at(0).As<int>(), text(1), text(2), text(3)});
  if (method != "answer") return;
  const bool isStillThere = front_ && front_->object().active() && front_->object().name == text(0);
  if (isStillThere) front_->Hear(text(1).empty() ? "" : Localization::GetTranslation(text(1)));
}

void PublisherWindow::OnFrame() {
  if (waiting_.empty() || (front_ && front_->object().active())) return;
  Waiting next = std::move(waiting_.front());
  waiting_.pop_front();
  Object* found = object().Find(next.panel);
  front_ = found ? found->Get<PublisherPanel>() : nullptr;
  if (!front_) {
    Log::Error(object().Path(), " has no panel ", next.panel);
    return answer_(next.question, "closed", "");
  }
  const std::string what = next.what.empty() ? "" : Localization::GetTranslation(next.what);
  front_->Show(what, next.price, {this, [this, question = next.question](auto& done, auto& typed) {
                                    answer_(question, done, typed);
                                  }});
}

}  // namespace Orvane::Desktop
