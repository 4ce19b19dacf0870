// Tells the owners of documents to reload them after cloud save has resolved a conflict.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Singletons.h"

class FileIOChanges : public SingletonInit<FileIOChanges> {
 public:
  using OnDataChangedDelegate = Callback<>;

  // Callbacks run in the order of registration. Registering one again moves it to the end.
  void OnChange(OnDataChangedDelegate dataChangeDelegate);

  void Init() override;

 private:
  Listeners<> onDataChanged;

  void OnMessage(const std::string& message);
  void ReloadModels();
};
