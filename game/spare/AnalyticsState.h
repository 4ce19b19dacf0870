// Counts the sessions, and stores when the game was last left. The document "ans.bytes" doesn't save any of
// this yet, so each start begins at 0.
#pragma once

#include "game/core/Singletons.h"
#include "game/models/AnalyticsDAO.h"

namespace Analytics {

class Analytics : public BehaviourSingletonInit<Analytics> {
 public:
  static constexpr const char* Filename = "ans.bytes";

  std::shared_ptr<ProtoModels::AnalyticsDAO> model;

  void Init() override;

  void Save();
  void SetExited();
  void IncSessionNum();
  float secondsTillExited() const;  // seconds since SetExited
};

}  // namespace Analytics
