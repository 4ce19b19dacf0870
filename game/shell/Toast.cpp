#include "game/shell/Toast.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace Orvane::Utils {
namespace {

Static<Ref<Toast>> present;
Static<Toast::Phone> phoneShows;

}  // namespace

void Toast::ShowMessage(const std::string& msg, bool isLong) {
  if (*phoneShows && (*phoneShows)(msg)) return;
  if (Toast* toast = *present) return toast->Say({msg, isLong});
  Log::Info("toast: ", msg);
}

void Toast::LetPhoneShow(Phone phone) {
  *phoneShows = std::move(phone);
}

void Toast::OnCreated() {
  *present = this;
}

void Toast::Say(const Message& message) {
  if (!messages_.empty() && messages_.back() == message) {
    if (messages_.size() == 1) since_ = Clock::RealTime();
    return;
  }
  messages_.push_back(message);
  if (messages_.size() == 1) ShowFirst();
}

void Toast::OnFrame() {
  if (messages_.empty()) return;
  const float alone = messages_.front().isLong ? longDuration : duration;
  const float time = messages_.size() > 1 ? shortestDuration : alone;
  if (Clock::RealTime() - since_ < time) return;
  messages_.pop_front();
  if (messages_.empty()) return animator->Play("Out");
  ShowFirst();
}

void Toast::ShowFirst() {
  since_ = Clock::RealTime();
  text->SetText(messages_.front().text);
  Rect letters = text->Layout().bounds();
  panel->SetActualSize(Vector2(letters.width, letters.height) + 2.0f * padding);
  animator->Play("In");
}

}  // namespace Orvane::Utils
