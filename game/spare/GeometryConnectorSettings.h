// Finds parts of other geometry by their path: "[rooms]/hall/lamp" is exactly that lamp below the link
// "rooms", and "[rooms]lamp" is the first lamp found there.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

class GeometryConnectorSettings : public Component {
 public:
  struct Link {
    std::string name;
    Ref<Object> linkRoot;
    bool positionRelativeToRoot = false;  // copies get their position relative to the root
    Vector3 offset{0};                    // added to that position

    FIELDS(name, linkRoot, positionRelativeToRoot, offset)
  };

  struct InParams {
    Object* root;
    std::string namePrefix;  // the root's path below the link
    std::string searchPath;
    bool stopSearchOnFirst;
  };

  struct Output {
    struct FoundItem {
      Transform* transform;
      std::string name;  // the whole path below the link
    };

    std::vector<FoundItem> found;

    bool HasFound() const { return !found.empty(); }
  };

  std::vector<Link> links;

  const Link* GetLink(const std::string& name) const;
  void SetAllLinksActive(bool active) const;
  void HideAllLinks() const { SetAllLinksActive(false); }

  void FindPath(const InParams& inParams, Output& output) const;
  Object* GetSceneObject(const std::string& path) const;
  Object* InstantiateSceneObject(const std::string& path, Transform* parent) const;
  Vector3 GetWorldPositionUnderLink(const Link& link, const Transform& transform) const;

  FIELDS(links)

 private:
  struct Source {
    const Link* link = nullptr;
    Object* object = nullptr;
  };
  Source Resolve(const std::string& path) const;
};
