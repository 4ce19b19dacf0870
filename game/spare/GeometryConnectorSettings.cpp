#include "game/spare/GeometryConnectorSettings.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/core/QvUtil.h"

const GeometryConnectorSettings::Link* GeometryConnectorSettings::GetLink(const std::string& name) const {
  auto found = std::ranges::find(links, name, &Link::name);
  return found == links.end() ? nullptr : &*found;
}

void GeometryConnectorSettings::SetAllLinksActive(bool active) const {
  for (const Link& link : links) QvUtil::SetActive(link.linkRoot, active);
}

// Doesn't search below objects that match.
void GeometryConnectorSettings::FindPath(const InParams& in, Output& output) const {
  if (in.searchPath.empty() || in.searchPath == "/") {
    output.found.push_back({&in.root->transform(), in.searchPath});
    return;
  }
  for (Object* child : in.root->children()) {
    if (in.stopSearchOnFirst && output.HasFound()) return;
    std::string path = in.namePrefix + "/" + child->name;
    if (in.searchPath == path || in.searchPath == child->name) {
      output.found.push_back({&child->transform(), path});
    } else {
      FindPath({child, path, in.searchPath, in.stopSearchOnFirst}, output);
    }
  }
}

// A path that isn't of the form "[link]search" finds nothing, and nothing is logged.
GeometryConnectorSettings::Source GeometryConnectorSettings::Resolve(const std::string& path) const {
  size_t end = path.find(']');
  if (end == path.npos || end == 0 || path.find(']', end + 1) != path.npos) return {};
  std::string name = path.substr(1, end - 1);
  const Link* link = GetLink(name);
  if (!link) {
    Log::Info("Missing Link ", name);
    return {};
  }
  Output output;
  if (link->linkRoot) FindPath({link->linkRoot, "", path.substr(end + 1), true}, output);
  if (!output.HasFound()) {
    Log::Info("Missing Path ", path);
    return {};
  }
  return {link, &output.found.front().transform->object()};
}

Object* GeometryConnectorSettings::GetSceneObject(const std::string& path) const {
  return Resolve(path).object;
}

Object* GeometryConnectorSettings::InstantiateSceneObject(const std::string& path, Transform* parent) const {
  auto [link, source] = Resolve(path);
  if (!source) return nullptr;
  Object* copy = source->Copy(parent ? &parent->object() : nullptr);
  QvUtil::Show(copy);
  QvUtil::CopyWorldTransform(source->transform(), copy->transform());
  copy->transform().SetPosition(GetWorldPositionUnderLink(*link, copy->transform()));
  return copy;
}

Vector3 GeometryConnectorSettings::GetWorldPositionUnderLink(const Link& link,
                                                             const Transform& transform) const {
  Vector3 position = transform.Position();
  if (!link.positionRelativeToRoot || !link.linkRoot) return position;
  return link.linkRoot->transform().ToLocal(position) + link.offset;
}
