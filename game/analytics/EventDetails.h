// Adds to a record the details of its event that not all records have.
#pragma once

#include "game/analytics/AWSFirehoseAnalytics.h"
#include "game/analytics/RateDialog.h"
#include "game/economy/EconomyEvents.h"
#include "game/match3/screens/ScreenEvents.h"
#include "game/rooms/screens/RoomEvents.h"

void AddDetails(AWSFirehoseAnalytics::CustomEvent& record, const Analytics::StageEvent& event);
void AddDetails(AWSFirehoseAnalytics::CustomEvent& record, const Analytics::MovesBoughtEvent& event);
void AddDetails(AWSFirehoseAnalytics::CustomEvent& record, const Analytics::BoosterUsedEvent& event);
void AddDetails(AWSFirehoseAnalytics::CustomEvent& record, const Analytics::LivesRefillBoughtEvent& event);
void AddDetails(AWSFirehoseAnalytics::CustomEvent& record, const Analytics::RoomItemBoughtEvent& event);
void AddDetails(AWSFirehoseAnalytics::CustomEvent& record, const Analytics::RoomItemChangedEvent& event);
void AddDetails(AWSFirehoseAnalytics::CustomEvent& record, const Analytics::RateDialog& event);
