#include "game/core/widgets/GeometryConnectorSettings.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/core/QvUtil.h"

const GeometryConnectorSettings::Link* GeometryConnectorSettings::GetLink(const std::string& name) const {
  auto found = std::ranges::find(links, name, &Link::name);
  return found == links.end() ? nullptr : &*found;
}

void GeometryConnectorSettings::SetAllLinksActive(bool active) const {
  for (const Link& link : links) QvUtil::SetActive(link.linkRoot.get(), active);
}

// What matches is not searched any further.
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

// None for a path that is not "[link]search", which says nothing, and for a link that there is not.
const GeometryConnectorSettings::Link* GeometryConnectorSettings::LinkOf(const std::string& path,
                                                                         std::string& searchPath) const {
  if (std::ranges::count(path, ']') != 1) return nullptr;
  size_t end = path.find(']');
  std::string name = path.substr(std::min<size_t>(1, end), end > 0 ? end - 1 : 0);
  searchPath = path.substr(end + 1);
  const Link* link = GetLink(name);
  if (!link) Log::Info("Missing Link ", name);
  return link;
}

Object* GeometryConnectorSettings::Search(const Link& link, const std::string& path,
                                          const std::string& searchPath) const {
  Output output;
  if (link.linkRoot) FindPath({link.linkRoot, "", searchPath, true}, output);
  if (output.HasFound()) return &output.found.front().transform->object();
  Log::Info("Missing Path ", path);
  return nullptr;
}

Object* GeometryConnectorSettings::GetSceneObject(const std::string& path) const {
  std::string searchPath;
  const Link* link = LinkOf(path, searchPath);
  return link ? Search(*link, path, searchPath) : nullptr;
}

Object* GeometryConnectorSettings::InstantiateSceneObject(const std::string& path, Transform* parent) const {
  std::string searchPath;
  const Link* link = LinkOf(path, searchPath);
  Object* source = link ? Search(*link, path, searchPath) : nullptr;
  if (!source) return nullptr;
  Object* copy = source->Copy(parent ? &parent->object() : nullptr);
  QvUtil::Show(copy);
  QvUtil::CopyWorldTransform(source->transform(), copy->transform());
  copy->transform().SetPosition(GetWorldPositionUnderLink(*link, copy->transform()));
  return copy;
}

Vector3 GeometryConnectorSettings::GetWorldPositionUnderLink(const Link& link, const Transform& transform) const {
  Vector3 position = transform.Position();
  if (!link.positionRelativeToRoot || !link.linkRoot) return position;
  return link.linkRoot->transform().ToLocal(position) + link.offset;
}
