// Lists the parts of other geometry that an object needs, and the copies that were made for it.
#pragma once

#include "game/spare/GeometryConnectorSettings.h"

class GeometryConnector : public Component {
 public:
  struct Connection {
    std::string path;

    FIELDS(path)
  };

  struct LoadedTransform {
    std::string path;
    Ref<Transform> transform;

    FIELDS(path, transform)
  };

  std::vector<Connection> connections;
  bool replaceWithMeshColliders = false;
  std::vector<LoadedTransform> loaded;

  GeometryConnectorSettings* FindSettings() const { return object().GetAbove<GeometryConnectorSettings>(); }
  void AddLoaded(const std::string& path, Transform* loadedTransform) {
    loaded.push_back({path, loadedTransform});
  }
  void ClearLoaded() {
    for (auto& copy : std::exchange(loaded, {})) {
      if (copy.transform) copy.transform->object().Destroy();
    }
  }

  FIELDS(connections, replaceWithMeshColliders, loaded)
};
