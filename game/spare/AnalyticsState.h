// How often the game was played, and when it was left last. The document "ans.bytes" keeps none of it yet, so
// each start begins at 0.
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
  float secondsTillExited() const;  // since then
};

}  // namespace Analytics
