// Shows or hides objects depending on a property of the experiments.
#pragma once

#include "game/analytics/QvAB.h"
#include "game/core/QvUtil.h"

class TestObjectActivator : public Component {
 public:
  std::string propertyName;
  bool defaultValue = false;
  std::vector<Ref<Object>> objectsToEnable;

  void OnEnabled() override { QvUtil::SetActive(objectsToEnable, QvAB::GetBool(propertyName, defaultValue)); }

  FIELDS(propertyName, defaultValue, objectsToEnable)
};
