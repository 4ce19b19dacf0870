// Owns the document "r.bytes": what the player has built in rooms and cars. Here "room" also means a car.
//
// A record is created when its name is first asked for. Another document may replace this one at any time. So
// before you use an accessor that you have kept, check its needsToBeRenewed. If that is set, fetch a new
// accessor: nothing written through the old one is saved.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/Singletons.h"
#include "game/models/CloudSyncData.h"
#include "game/models/RoomDecoration.h"

class RoomsBackend : public SingletonInit<RoomsBackend> {
 public:
  using RoomDecoration = ProtoModels::RoomDecoration;

  struct VisualObjectAccessor {
    bool needsToBeRenewed = false;
    std::shared_ptr<RoomDecoration::VisualObject> visualObject;

    void Save() const { instance()->Save(); }
  };

  struct VariantGroupAccessor {
    bool needsToBeRenewed = false;
    std::shared_ptr<RoomDecoration::VariantGroup> variantGroup;

    void Save() const { instance()->Save(); }
  };

  class RoomAccessor {
   public:
    bool needsToBeRenewed = false;
    const std::shared_ptr<RoomDecoration::Room> room;

    explicit RoomAccessor(std::shared_ptr<RoomDecoration::Room> room) : room(std::move(room)) {}

    bool isPassed() const { return room->isPassed; }
    void SetIsPassed(bool passed);

    std::shared_ptr<VisualObjectAccessor> GetVisualObject(const std::string& name);
    std::shared_ptr<VariantGroupAccessor> GetVariantGroup(const std::string& name);
    bool IsOwned(const std::string& name) const;  // creates no record

    void SetNeedsToBeRenewed();
    std::shared_ptr<RoomAccessor> CreateRenewedAccessor() const;

   private:
    std::vector<std::shared_ptr<VisualObjectAccessor>> visualObjectAccessors;
    std::vector<std::shared_ptr<VariantGroupAccessor>> variantGroupAccessors;
  };

  static constexpr const char* Filename = "r.bytes";

  void Init() override;

  // An index into the playable rooms, or into the cars: see HomeIndex.h.
  int selectedRoomIndex() const { return model->selectedRoomIndex; }
  void SetSelectedRoomIndex(int index);

  std::shared_ptr<RoomAccessor> GetRoom(const std::string& roomName);

  // Adds the things that are owned only in the snapshot. They cost no stars. Returns whether there were any.
  bool AddMissing(const ProtoModels::CloudSyncData& snapshot);

  bool Save();
  void Reset();  // all but the selected index
  void ReloadModel();

 private:
  std::shared_ptr<RoomDecoration> model;
  std::vector<std::shared_ptr<RoomAccessor>> roomAccessors;

  void ForgetAccessors();
};
