// Opens, closes and finds screens and dialogs:
//
//   OpenScreen(this);                       replaces the visible screen
//   OpenModal(this);                        opens above the visible screen
//   CloseScreen(this);                      shows the screen below again
//   if (auto* shop = FindScreen<Shop>())    finds another screen of the scene
//
// These functions may also be called without a navigation in the scene: then nothing opens, and nothing is
// found.
//
// All screens are registered with the navigation, which keeps the open ones on a stack. A dialog can remove
// itself from any place in the stack, because its answer may arrive while others are open above it.
//
// A screen that fades in does so in front of the screen that it replaces. That one is hidden once it is fully
// covered, even if it was closed before. It is hidden sooner if a screen in front of it closes, or another
// one opens without fading in.
//
// The back key goes to the screen that the player sees in front: the top of the stack, or a dialog with a
// UILayer that was switched on without being opened.
#pragma once

#include <string>
#include <vector>

#include "engine/base/TypeName.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

namespace QvMatch3 {

// For a component on a screen that wants to know when the screen was closed.
class IRemoveFromHistoryEventListener {
 public:
  virtual ~IRemoveFromHistoryEventListener() = default;
  virtual void OnRemovedFromNavigationHistory() = 0;
};

class NavigationManager : public Component {
 public:
  struct ObjectDefinition {
    Ref<Object> object;
    bool isScreen = true;  // hidden when the scene starts

    FIELDS(object, isScreen)
  };

  struct HistoryObject {
    Ref<Object> object;
    bool isModal = false;

    void Show() const { SetActive(true); }
    void Hide() const { SetActive(false); }
    void SetActive(bool active) const;
  };

  bool startInApp = false;  // purchasing starts with this scene
  bool showTermsOfServiceOnStart = false;
  std::string layerToLoadAtStart;
  std::vector<ObjectDefinition> objectsList;

  static NavigationManager* instance();  // null if no loaded scene has one
  static void LetStartInApp(void (*start)());
  static void StartWith(const std::string& screen);  // replaces layerToLoadAtStart

  const HistoryObject* CurrentScreen() const { return history.empty() ? nullptr : &history.back(); }

  // The uppermost open screen with this component, in front or below dialogs only. May be null.
  template <class T>
  T* GetVisible() const {
    for (size_t place = history.size(); place-- > 0;) {
      const HistoryObject& opened = history[place];
      if (T* found = opened.object ? opened.object->Get<T>() : nullptr) return found;
      if (!opened.isModal) break;
    }
    return nullptr;
  }

  const ObjectDefinition* GetObjectByName(const std::string& name) const;
  template <class T>
  T* GetObject() const {
    for (const ObjectDefinition& definition : objectsList) {
      if (T* found = definition.object ? definition.object->Get<T>() : nullptr) return found;
    }
    return nullptr;
  }

  // For screens that must exist. If the screen isn't registered, an error with its name is logged.
  const ObjectDefinition* FindScreen(const std::string& name) const;
  template <class T>
  T* FindScreen() const {
    T* found = GetObject<T>();
    if (!found) ReportMissing(TypeName<T>());
    return found;
  }
  Camera* GetCamera() const { return GetObject<Camera>(); }

  void Push(Object* screen, bool isModal);  // modal: the top screen stays visible below it
  void Push(Component* component, bool isModal);
  // Removes the screen from the stack and hides it. If it is on the stack several times, only the last entry
  // is removed. If it isn't on the stack, it is only hidden, so closing a screen twice doesn't close another
  // one.
  void Remove(Object* screen, bool activateNextScreen);
  void Remove(Component* component, bool activateNextScreen);
  void Pop(bool activateNextScreen);  // removes the top screen
  void PopMultiple(int screensToPopCount);

  void OnCreated() override;
  void OnFrame() override;

  FIELDS(startInApp, showTermsOfServiceOnStart, layerToLoadAtStart, objectsList)

 private:
  std::vector<HistoryObject> history;
  std::vector<HistoryObject> covered_;  // still visible while the top one fades in

  void ReportMissing(const std::string& screen) const;
  void CheckButtons() const;
  void HideCovered();
  void BringForward(Object& screen);
  void RemoveAt(size_t place, bool activateNextScreen);
  bool IsOpened(const Object* screen) const;
  Object* InFront() const;
  Steps Start();
};

}  // namespace QvMatch3

void OpenScreen(Component* screen);
void OpenScreen(const std::string& name);
void OpenModal(Component* screen);
void OpenModal(const std::string& name);
void CloseScreen(Component* screen, bool activateNextScreen = true);
bool IsTopScreen(const Component* screen);  // whether it is on top of the stack

// Logs an error with the screen's name if it isn't registered.
template <class T>
T* FindScreen() {
  auto* nav = QvMatch3::NavigationManager::instance();
  return nav ? nav->FindScreen<T>() : nullptr;
}

// For optional screens: returns null without an error. It also finds registered objects that aren't screens,
// such as the camera and the sound system.
template <class T>
T* Registered() {
  auto* nav = QvMatch3::NavigationManager::instance();
  return nav ? nav->GetObject<T>() : nullptr;
}
