// Collects the records of analytics, as their receiver would read them.
//
//   std::vector<Json> heard;
//   HearRecords(heard);
#pragma once

#include "engine/base/Json.h"
#include "engine/scene/World.h"
#include "game/analytics/AWSFirehoseAnalytics.h"

inline void HearRecords(std::vector<Json>& heard) {
  struct Listener : AWSFirehoseAnalytics::AnalyticsManager {
    std::vector<Json>& heard;

    explicit Listener(std::vector<Json>& heard) : heard(heard) {}
    void RecordEvent(const AWSFirehoseAnalytics::CustomEvent& record) override {
      heard.push_back(Json::parse(record.SerializeToJSON()));
    }
  };
  World::Find<AWSFirehoseAnalytics>()->analyticsManager = std::make_unique<Listener>(heard);
}

inline std::string KindOf(const Json& record) {
  return record.at("attributes").at("event_type");
}
