#include "game/cars/screens/CarPreview.h"

#include "game/cars/model/CarsDB.h"
#include "game/shell/NavigationManager.h"

void CarPreview::Prepare(const std::string& car, const std::string& built) {
  Open(HomeIndex::Home::Cars, "car", car, *CarsDB::instance());
  QvMatch3::NavigationManager::StartWith("AssembleCarScreen");
  if (built.empty()) return;
  const Model& model = *LoadAsset<Model>(car);
  std::vector<std::string> parts;
  for (const Model::Node& node : model.nodes) {
    const bool isPart = node.parent >= 0 && model.nodes[static_cast<size_t>(node.parent)].parent < 0;
    if (isPart && node.extras.find("isDefault") == node.extras.npos) parts.push_back(node.name);
  }
  Build(car, parts, built);
}
