#include "game/home/HomePreview.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Text.h"
#include "engine/store/Files.h"
#include "game/home/HomeScreen.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/profile/QvPlayerSettings.h"

void HomePreview::Open(HomeIndex::Home home, const std::string& kind, const std::string& name,
                       HomePlaces& places) {
  const std::string folder = Files::PathOf(kind);
  if (!folder.empty()) Files::UseFolder(folder);
  HomeScreen::SetNoCoinsForPurchase(true);
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  auto& stages = *QvMatch3::Match3StagesDB::instance();
  if (stages.passedStages() == 0) stages.SetPassedStages(1);  // otherwise no purchase would open by itself
  stages.currentStage().SetIntroMessageShown(true);           // otherwise its messages would come first

  const auto all = places.all();
  const auto found = std::ranges::find(all, name, &HomePlace::name);
  if (found == all.end()) {
    std::string names;
    for (const HomePlace* place : all) names += " " + place->name;
    throw std::runtime_error(Concat("there is no ", kind, " \"", name, "\"; there are:", names));
  }
  for (auto place = all.begin(); place != found; ++place) (*place)->roomAccessor()->SetIsPassed(true);
  HomeIndex::BringBack(home);
  RoomsBackend::instance()->SetSelectedRoomIndex(static_cast<int>(found - all.begin()));
}

void HomePreview::Build(const std::string& place, const std::vector<std::string>& things,
                        const std::string& share) {
  const size_t owned = share == "all" ? things.size() : share == "half" ? things.size() / 2 : 0;
  Own(place, things, {things.begin(), things.begin() + static_cast<ptrdiff_t>(owned)});
}

void HomePreview::Own(const std::string& place, const std::vector<std::string>& things,
                      const std::vector<std::string>& owned) {
  const auto progress = RoomsBackend::instance()->GetRoom(place);
  bool isPassed = true;
  for (const std::string& thing : things) {
    const bool isOwned = std::ranges::find(owned, thing) != owned.end();
    progress->GetVisualObject(thing)->visualObject->isOwned = isOwned;
    isPassed = isPassed && isOwned;
  }
  progress->SetIsPassed(isPassed);  // a complete one isn't celebrated again
}
