#include "game/shell/NavigationManager.h"

#include "engine/app/Application.h"
#include "engine/ui/BackKey.h"
#include "game/core/QvNotificationCenter.h"
#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/TermsOfServiceDialog.h"
#include "game/shell/UILayer.h"

namespace QvMatch3 {
namespace {

Static<Ref<NavigationManager>> found;

}  // namespace

NavigationManager* NavigationManager::instance() {
  if (!*found) *found = World::Find<NavigationManager>();
  return *found;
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

void NavigationManager::Push(Object* screen, bool isModal) {
  if (!history.empty() && !isModal) history.back().Hide();
  history.push_back({screen});
  if (QvUtil::isPartOfHierarchy(screen)) screen->SetIndex(-1);  // in front of those that were opened before
  history.back().Show();
}

void NavigationManager::Push(Component* component, bool isModal) {
  if (component) Push(&component->object(), isModal);
}

void NavigationManager::Pop(bool activateNextScreen) {
  if (history.empty()) return;
  HistoryObject removed = history.back();
  history.pop_back();
  if (removed.object) {
    if (auto* listener = removed.object->Get<IRemoveFromHistoryEventListener>())
      listener->OnRemovedFromNavigationHistory();
  }
  removed.Hide();
  if (!history.empty()) history.back().SetActive(activateNextScreen);
}

void NavigationManager::PopMultiple(int screensToPopCount) {
  int count = std::min(screensToPopCount, static_cast<int>(history.size()));
  for (int left = count; left > 0; --left) Pop(left == 1);
}

void NavigationManager::OnCreated() {
  for (const ObjectDefinition& definition : objectsList) {
    if (definition.isScreen && QvUtil::isPartOfHierarchy(definition.object)) QvUtil::Hide(definition.object);
  }
  auto* terms = GetObject<TermsOfServiceDialog>();
  if (showTermsOfServiceOnStart && terms && !QvPlayerSettings::instance()->Model()->acceptedTermsOfService) {
    terms->Show({this, &NavigationManager::OnTermsAnswered});
  } else {
    LoadStartLayer();
  }
  QvNotificationCenter::instance();  // it exists from here on
}

void NavigationManager::OnTermsAnswered(bool accepted) {
  if (!accepted) return Application::Quit();
  auto* settings = QvPlayerSettings::instance();
  settings->Model()->acceptedTermsOfService = true;
  settings->Save();
  Pop(true);
  LoadStartLayer();
}

void NavigationManager::LoadStartLayer() {
  if (auto* layer = GetObjectByName(layerToLoadAtStart)) Push(layer->object, false);
}

void NavigationManager::OnFrame() {
  if (!BackKey::WentDown() || history.empty() || !history.back().object) return;
  if (auto* layer = history.back().object->Get<UILayer>()) layer->OnGoBack(*this);
}

}  // namespace QvMatch3
