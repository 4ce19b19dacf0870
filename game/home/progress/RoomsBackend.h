// What the player has built in rooms and cars: the owner of the document "r.bytes". A car is a room here.
//
// Records are made when somebody first asks for their name. Whoever keeps an accessor asks it, each time,
// whether another document has taken its place meanwhile (needsToBeRenewed), and then fetches a new one:
// nothing that an old one writes is saved.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/Singletons.h"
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
    bool IsOwned(const std::string& name) const;  // makes no record

    void SetNeedsToBeRenewed();
    std::shared_ptr<RoomAccessor> CreateRenewedAccessor() const;

   private:
    std::vector<std::shared_ptr<VisualObjectAccessor>> visualObjectAccessors;
    std::vector<std::shared_ptr<VariantGroupAccessor>> variantGroupAccessors;
  };

  static constexpr const char* Filename = "r.bytes";

  void Init() override;

  // Among the playable rooms, and among the cars.
  int selectedRoomIndex() const { return model->selectedRoomIndex; }
  void SetSelectedRoomIndex(int index);

  std::shared_ptr<RoomAccessor> GetRoom(const std::string& roomName);

  bool Save();
  void Reset();  // all but the selected index
  void ReloadModel();

 private:
  std::shared_ptr<RoomDecoration> model;
  std::vector<std::shared_ptr<RoomAccessor>> roomAccessors;

  void ForgetAccessors();
};
