// How screens and dialogs are opened, closed and found:
//
//   OpenScreen(this);                       takes the place of what is seen
//   OpenModal(this);                        lies above it
//   CloseScreen(this);                      uncovers what it covered
//   if (auto* shop = FindScreen<Shop>())    any other one of the scene
//
// All four may be called where no scene has a navigation: nothing opens then, and nothing is found.
//
// The navigation knows each screen by registration, and keeps those that were opened as a stack. A dialog
// takes itself out of it, wherever it lies there: an answer may come when others are open above.
//
// A screen that fades in does so over the one whose place it takes: that one rests below, and is hidden when
// nothing of it is seen any more, or as soon as anything else opens or closes.
//
// The back key goes to what the player sees in front: the top of the stack, or a dialog with a UILayer that
// is only switched on.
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

  bool startInApp = false;  // purchases begin with this scene
  bool showTermsOfServiceOnStart = false;
  std::string layerToLoadAtStart;
  std::vector<ObjectDefinition> objectsList;

  static NavigationManager* instance();  // none when no loaded scene has one
  static void LetStartInApp(void (*start)());
  static void StartWith(const std::string& screen);  // whatever content begins with

  const HistoryObject* CurrentScreen() const { return history.empty() ? nullptr : &history.back(); }

  const ObjectDefinition* GetObjectByName(const std::string& name) const;
  template <class T>
  T* GetObject() const {
    for (const ObjectDefinition& definition : objectsList) {
      if (T* found = definition.object ? definition.object->Get<T>() : nullptr) return found;
    }
    return nullptr;
  }

  // Whoever can't do without one asks here: what nobody registered is an error that names it, not a dead
  // button.
  const ObjectDefinition* FindScreen(const std::string& name) const;
  template <class T>
  T* FindScreen() const {
    T* found = GetObject<T>();
    if (!found) ReportMissing(TypeName<T>());
    return found;
  }
  Camera* GetCamera() const { return GetObject<Camera>(); }

  void Push(Object* screen, bool isModal);  // modal: what is on top stays visible below it
  void Push(Component* component, bool isModal);
  // Takes it out, the last one where it was opened several times, and hides it. One that is not there is only
  // hidden: closing twice closes nothing else.
  void Remove(Object* screen, bool activateNextScreen);
  void Remove(Component* component, bool activateNextScreen);
  void Pop(bool activateNextScreen);  // whatever is on top
  void PopMultiple(int screensToPopCount);

  void OnCreated() override;
  void OnFrame() override;

  FIELDS(startInApp, showTermsOfServiceOnStart, layerToLoadAtStart, objectsList)

 private:
  std::vector<HistoryObject> history;
  HistoryObject covered_;  // while the top one fades in over it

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
bool IsTopScreen(const Component* screen);  // whether it was opened last

// What nobody registered is an error that names it, not a dead button.
template <class T>
T* FindScreen() {
  auto* nav = QvMatch3::NavigationManager::instance();
  return nav ? nav->FindScreen<T>() : nullptr;
}

// For what a scene may do without. It also finds what is no screen, but there once: the camera, the sound.
template <class T>
T* Registered() {
  auto* nav = QvMatch3::NavigationManager::instance();
  return nav ? nav->GetObject<T>() : nullptr;
}
