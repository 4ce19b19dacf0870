#include "game/shell/NavigationManager.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "engine/steps/Answer.h"
#include "engine/ui/BackKey.h"
#include "game/core/QvNotificationCenter.h"
#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/FadesAway.h"
#include "game/shell/NavigationButton.h"
#include "game/shell/TermsOfServiceDialog.h"
#include "game/shell/UILayer.h"

namespace QvMatch3 {
namespace {

Static<Ref<NavigationManager>> found;
Static<void (*)()> startPurchases;
Static<std::string> firstScreen;

}  // namespace

NavigationManager* NavigationManager::instance() {
  if (!*found) *found = World::Find<NavigationManager>();
  return *found;
}

void NavigationManager::LetStartInApp(void (*start)()) {
  *startPurchases = start;
}

void NavigationManager::StartWith(const std::string& screen) {
  *firstScreen = screen;
}

void NavigationManager::HistoryObject::SetActive(bool active) const {
  QvUtil::SetActive(object, active);
}

const NavigationManager::ObjectDefinition* NavigationManager::GetObjectByName(const std::string& name) const {
  for (const ObjectDefinition& definition : objectsList) {
    if (definition.object && definition.object->name == name) return &definition;
  }
  return nullptr;
}

const NavigationManager::ObjectDefinition* NavigationManager::FindScreen(const std::string& name) const {
  auto* found = GetObjectByName(name);
  if (!found) ReportMissing(name);
  return found;
}

void NavigationManager::ReportMissing(const std::string& screen) const {
  Log::Error(object().Path(), ": no screen \"", screen, "\" is registered");
}

void NavigationManager::Push(Object* screen, bool isModal) {
  const FadingLook* look = isModal || history.empty() ? nullptr : FadesAway::LookOf(screen);
  if (look && look->hidesByAndBy() && !screen->activeSelf()) {
    covered_.push_back(history.back());
  } else {
    HideCovered();
    if (!history.empty() && !isModal) history.back().Hide();
  }
  if (QvUtil::isPartOfHierarchy(screen)) BringForward(*screen);
  history.push_back({screen, isModal});
  history.back().Show();
}

void NavigationManager::HideCovered() {
  for (const HistoryObject& covered : std::exchange(covered_, {})) covered.Hide();
}

// Moves the screen in front of those opened before it, and of those that are still fading out. Its other
// siblings keep their authored order, such as a loading panel in front.
void NavigationManager::BringForward(Object& screen) {
  int front = screen.Index();
  for (Object* beside : screen.parent()->children()) {
    if (IsOpened(beside) || beside->Get<FadingLook>()) front = std::max(front, beside->Index());
  }
  if (front != screen.Index()) screen.SetIndex(front);
}

void NavigationManager::Push(Component* component, bool isModal) {
  if (component) Push(&component->object(), isModal);
}

bool NavigationManager::IsOpened(const Object* screen) const {
  return std::ranges::any_of(history, [&](auto& opened) { return opened.object == screen; });
}

void NavigationManager::Remove(Object* screen, bool activateNextScreen) {
  for (size_t place = history.size(); place-- > 0;) {
    if (history[place].object == screen) return RemoveAt(place, activateNextScreen);
  }
  QvUtil::Hide(screen);
}

void NavigationManager::Remove(Component* component, bool activateNextScreen) {
  if (component) Remove(&component->object(), activateNextScreen);
}

void NavigationManager::Pop(bool activateNextScreen) {
  if (!history.empty()) RemoveAt(history.size() - 1, activateNextScreen);
}

// The screen below is shown again, unless one above covers that, too. If the removed screen is just being
// covered, it stays visible until that is done.
void NavigationManager::RemoveAt(size_t place, bool activateNextScreen) {
  const HistoryObject removed = history[place];
  const bool isBeingCovered =
      std::ranges::any_of(covered_, [&](auto& covered) { return covered.object == removed.object; });
  if (!isBeingCovered) HideCovered();
  history.erase(history.begin() + static_cast<ptrdiff_t>(place));
  if (removed.object) {
    if (auto* listener = removed.object->Get<IRemoveFromHistoryEventListener>())
      listener->OnRemovedFromNavigationHistory();
  }
  if (!isBeingCovered) removed.Hide();
  if (place == 0 || place > history.size()) return;  // the listener may have closed others
  const bool isOnTop = place == history.size();
  if (!isOnTop && !history[place].isModal) return;
  if (isOnTop || activateNextScreen) history[place - 1].SetActive(activateNextScreen);
}

void NavigationManager::PopMultiple(int screensToPopCount) {
  int count = std::min(screensToPopCount, static_cast<int>(history.size()));
  for (int left = count; left > 0; --left) Pop(left == 1);
}

void NavigationManager::OnCreated() {
  for (const ObjectDefinition& definition : objectsList) {
    if (definition.isScreen && QvUtil::isPartOfHierarchy(definition.object)) QvUtil::Hide(definition.object);
  }
  if (startInApp && *startPurchases) (*startPurchases)();
  CheckButtons();
  Run(Start());
  QvNotificationCenter::instance();  // creates it
}

// Reports missing screens now, before a button is pressed.
void NavigationManager::CheckButtons() const {
  for (Object* top : object().scene()->objects()) {
    for (auto* button : top->GetAllBelow<NavigationButton>()) {
      if (button->action != NavigationButton::ActionType::Pop) FindScreen(button->screenName);
    }
  }
}

// The terms are shown first, until they are accepted.
Steps NavigationManager::Start() {
  auto* settings = QvPlayerSettings::instance();
  Ref<TermsOfServiceDialog> terms = GetObject<TermsOfServiceDialog>();
  if (showTermsOfServiceOnStart && terms && !settings->Model()->acceptedTermsOfService) {
    Answer<bool> accepted;
    terms->Show(accepted);
    if (!co_await accepted) co_return Application::Quit();
    settings->Model()->acceptedTermsOfService = true;
    settings->Save();
    Remove(terms, true);
  }
  const std::string& first = firstScreen->empty() ? layerToLoadAtStart : *firstScreen;
  if (first.empty()) co_return;
  if (auto* layer = FindScreen(first)) Push(layer->object, false);
}

// Some dialogs are switched on without being opened. They are in front of the top screen, unless content
// places them behind it.
Object* NavigationManager::InFront() const {
  Object* front = history.empty() ? nullptr : history.back().object;
  for (const ObjectDefinition& definition : objectsList) {
    Object* shown = definition.object;
    if (!shown || !shown->active() || !shown->Get<UILayer>() || IsOpened(shown)) continue;
    const bool isBehind = front && front->parent() == shown->parent() && shown->Index() < front->Index();
    if (!isBehind) front = shown;
  }
  return front;
}

void NavigationManager::OnFrame() {
  const FadingLook* coming = covered_.empty() ? nullptr : FadesAway::LookOf(history.back().object);
  if (!coming || coming->isIn()) HideCovered();
  if (!BackKey::WentDown()) return;
  Object* front = InFront();
  if (!front || !front->active()) return;
  if (auto* layer = front->Get<UILayer>()) layer->OnGoBack(*this);
}

}  // namespace QvMatch3

using QvMatch3::NavigationManager;

void OpenScreen(Component* screen) {
  if (auto* nav = NavigationManager::instance()) nav->Push(screen, false);
}

void OpenScreen(const std::string& name) {
  auto* nav = NavigationManager::instance();
  if (auto* screen = nav ? nav->FindScreen(name) : nullptr) nav->Push(screen->object, false);
}

void OpenModal(Component* screen) {
  if (auto* nav = NavigationManager::instance()) nav->Push(screen, true);
}

void OpenModal(const std::string& name) {
  auto* nav = NavigationManager::instance();
  if (auto* screen = nav ? nav->FindScreen(name) : nullptr) nav->Push(screen->object, true);
}

void CloseScreen(Component* screen, bool activateNextScreen) {
  if (auto* nav = NavigationManager::instance()) nav->Remove(screen, activateNextScreen);
}

bool IsTopScreen(const Component* screen) {
  auto* nav = NavigationManager::instance();
  auto* top = nav ? nav->CurrentScreen() : nullptr;
  return screen && top && top->object == &screen->object();
}
