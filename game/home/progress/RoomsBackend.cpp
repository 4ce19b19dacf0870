#include "game/home/progress/RoomsBackend.h"

#include <algorithm>

#include "game/persistence/FileIOChanges.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/NoNews.h"
#include "game/persistence/ProtoIO.h"

namespace {

// Returns the first record of that name. If there is none, adds one and saves it at once.
template <class Record>
std::shared_ptr<Record> GetOrCreate(ProtoModels::List<Record>& records, const std::string& name) {
  auto found = std::ranges::find_if(records, [&](auto& record) { return record->name == name; });
  if (found != records.end()) return *found;
  auto added = records.Add({.name = name});
  const NoNews asked;
  RoomsBackend::instance()->Save();
  return added;
}

template <class Accessor, class Record>
std::shared_ptr<Accessor> GetAccessor(std::vector<std::shared_ptr<Accessor>>& accessors,
                                      std::shared_ptr<Record> Accessor::*record,
                                      ProtoModels::List<Record>& records, const std::string& name) {
  for (auto& accessor : accessors) {
    if ((*accessor.*record)->name == name) return accessor;
  }
  auto made = std::make_shared<Accessor>();
  (*made).*record = GetOrCreate(records, name);
  return accessors.emplace_back(std::move(made));
}

}  // namespace

// A room or a car.

void RoomsBackend::RoomAccessor::SetIsPassed(bool passed) {
  room->isPassed = passed;
  instance()->Save();
}

std::shared_ptr<RoomsBackend::VisualObjectAccessor> RoomsBackend::RoomAccessor::GetVisualObject(
    const std::string& name) {
  return GetAccessor(visualObjectAccessors, &VisualObjectAccessor::visualObject, room->visualObjects, name);
}

std::shared_ptr<RoomsBackend::VariantGroupAccessor> RoomsBackend::RoomAccessor::GetVariantGroup(
    const std::string& name) {
  return GetAccessor(variantGroupAccessors, &VariantGroupAccessor::variantGroup, room->variantGroups, name);
}

bool RoomsBackend::RoomAccessor::IsOwned(const std::string& name) const {
  auto found = std::ranges::find_if(room->visualObjects, [&](auto& item) { return item->name == name; });
  return found != room->visualObjects.end() && (*found)->isOwned;
}

void RoomsBackend::RoomAccessor::SetNeedsToBeRenewed() {
  needsToBeRenewed = true;
  for (auto& accessor : visualObjectAccessors) accessor->needsToBeRenewed = true;
  for (auto& accessor : variantGroupAccessors) accessor->needsToBeRenewed = true;
}

std::shared_ptr<RoomsBackend::RoomAccessor> RoomsBackend::RoomAccessor::CreateRenewedAccessor() const {
  return instance()->GetRoom(room->name.value_or(""));
}

// The document.

void RoomsBackend::Init() {
  ReloadModel();
  FileIOChanges::instance()->OnChange({this, &RoomsBackend::ReloadModel});
}

void RoomsBackend::SetSelectedRoomIndex(int index) {
  model->selectedRoomIndex = index;
  const MinorNews whichRoom;
  Save();
}

std::shared_ptr<RoomsBackend::RoomAccessor> RoomsBackend::GetRoom(const std::string& roomName) {
  for (auto& accessor : roomAccessors) {
    if (accessor->room->name == roomName) return accessor;
  }
  return roomAccessors.emplace_back(std::make_shared<RoomAccessor>(GetOrCreate(model->rooms, roomName)));
}

bool RoomsBackend::AddMissing(const ProtoModels::CloudSyncData& snapshot) {
  const auto file = ProtoModelExtensions::GetFile(&snapshot, Filename);
  std::shared_ptr<RoomDecoration> other;
  if (!file || !ProtoIO::LoadFromBase64String(file->data, other)) return false;
  bool wasAny = false;
  for (const auto& room : other->rooms) {
    for (const auto& thing : room->visualObjects) {
      if (!thing->isOwned) continue;
      const auto own = GetRoom(room->name.value_or(""))->GetVisualObject(thing->name.value_or(""));
      if (std::exchange(own->visualObject->isOwned, true)) continue;
      own->visualObject->selectedVariationIndex = thing->selectedVariationIndex;
      wasAny = true;
    }
  }
  const MinorNews paidBefore;
  if (wasAny) Save();
  return wasAny;
}

bool RoomsBackend::Save() {
  return ProtoIO::SaveToFileCS(Filename, model.get());
}

void RoomsBackend::Reset() {
  model->rooms = ProtoModels::Empty;
  Save();
  ForgetAccessors();
}

void RoomsBackend::ReloadModel() {
  if (!ProtoIO::LoadFromFileLocal(Filename, model)) model = std::make_shared<RoomDecoration>();
  ForgetAccessors();
}

void RoomsBackend::ForgetAccessors() {
  for (auto& accessor : roomAccessors) accessor->SetNeedsToBeRenewed();
  roomAccessors.clear();
}
