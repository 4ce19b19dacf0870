// Tells the owners of documents to load them again, after cloud save has decided whose version holds.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Singletons.h"

class FileIOChanges : public SingletonInit<FileIOChanges> {
 public:
  using OnDataChangedDelegate = Callback<>;

  // Registering again moves it to the end of the order.
  void OnChange(OnDataChangedDelegate dataChangeDelegate);

  void Init() override;

 private:
  Listeners<> onDataChanged;

  void OnMessage(const std::string& message);
  void ReloadModels();
};
