// The date and time of a web service, which goes on while the game runs, and the week that belongs to it.
// Dates are ticks since the start of year 1; a week begins on Monday.
#pragma once

#include "engine/base/Callback.h"
#include "game/spare/Singleton.h"

namespace Orvane::Utils {

class TimeInfo : public Singleton<TimeInfo> {
 public:
  struct Response {
    struct Data {
      int64_t dateTime = 0;
    };
    int32_t code = 0;
    Data data;
  };
  using OnResponse = Callback<const Response*>;  // none when the service can't be reached

  int32_t version = 1;
  std::string webServiceUrl;

  void OnCreated() override;

  // Asks the service, unless it is known what time it is.
  void StartGetData(bool forceRenew, OnResponse callback = {});

  bool IsDataFetched() const { return isDataFetched; }
  int32_t Version() const { return version; }

  int64_t GetCurrentDateTime() const;      // the device's own while the service has not answered
  int64_t GetCurrentTotalSeconds() const;  // since 1970
  int64_t GetCurrentTotalMilliseconds() const;

  static std::string GetWeekRangeString(
      int64_t date);  // Monday's day and month, Sunday's day, month and year
  std::string GetCurrentWeekRangeString() const;
  std::string GetPreviousWeekRangeString() const;

  int64_t GetTournamentTimeleft() const;  // to the last second of the week
  double GetTournamentTimeleftInSecond() const;

  // What a span consists of: its larger parts don't count in the smaller ones.
  static void CountDownTimer(int64_t span, int& days, int& hours, int& minutes, int& seconds);
  static void CountDownTimer(int64_t span, int& hours, int& minutes, int& seconds);
  static void CountDownTimer(int64_t span, int& minutes, int& seconds);

  FIELDS(version, webServiceUrl)

 private:
  std::optional<Response> response;
  double timeFetchedData = 0;  // on the clock that never goes back
  bool isWaitingResponse = false, isDataFetched = false;
  std::vector<OnResponse> waitingCallbacks;

  Steps Fetch();
  void Take(const std::string& body);
  void ProcessCallbacks(const Response* said);
};

}  // namespace Orvane::Utils
