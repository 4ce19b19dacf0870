// The screens of a scene. It knows each of them by registration, and keeps those that were opened as a stack:
// the last one is on top, and hears the back key.
//
// It is also the way to the scene's single screens, dialogs and services: GetObject<Dialog>().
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

    void Show() const { SetActive(true); }
    void Hide() const { SetActive(false); }
    void SetActive(bool active) const;
  };

  bool startInApp = false;  // for the purchase backend, which asks for it
  bool showTermsOfServiceOnStart = false;
  std::string layerToLoadAtStart;
  std::vector<ObjectDefinition> objectsList;

  static NavigationManager* instance();  // none when no loaded scene has one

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
  void Pop(bool activateNextScreen);
  void PopMultiple(int screensToPopCount);

  void OnCreated() override;
  void OnFrame() override;

  FIELDS(startInApp, showTermsOfServiceOnStart, layerToLoadAtStart, objectsList)

 private:
  std::vector<HistoryObject> history;

  void ReportMissing(const std::string& screen) const;
  void CheckButtons() const;
  void BringForward(Object& screen);
  Steps Start();
};

}  // namespace QvMatch3
