// The date and time of a web service, advanced while the game runs, and the week that contains it. Dates are
// in ticks since the start of year 1. Weeks begin on Monday.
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
  using OnResponse = Callback<const Response*>;  // null if the service can't be reached

  int32_t version = 1;
  std::string webServiceUrl;

  void OnCreated() override;

  // Asks the service, unless its answer is already known and forceRenew is false.
  void StartGetData(bool forceRenew, OnResponse callback = {});

  bool IsDataFetched() const { return isDataFetched; }
  int32_t Version() const { return version; }

  int64_t GetCurrentDateTime() const;      // the device's time until the service has answered
  int64_t GetCurrentTotalSeconds() const;  // since 1970
  int64_t GetCurrentTotalMilliseconds() const;

  // Returns the day and month of Monday, then the day, month and year of Sunday.
  static std::string GetWeekRangeString(int64_t date);
  std::string GetCurrentWeekRangeString() const;
  std::string GetPreviousWeekRangeString() const;

  int64_t GetTournamentTimeleft() const;  // until the last second of the week
  double GetTournamentTimeleftInSecond() const;

  // Splits a time span into its parts. Each part excludes the larger ones.
  static void CountDownTimer(int64_t span, int& days, int& hours, int& minutes, int& seconds);
  static void CountDownTimer(int64_t span, int& hours, int& minutes, int& seconds);
  static void CountDownTimer(int64_t span, int& minutes, int& seconds);

  FIELDS(version, webServiceUrl)

 private:
  std::optional<Response> response;
  double timeFetchedData = 0;  // on a clock that never goes back
  bool isWaitingResponse = false, isDataFetched = false;
  std::vector<OnResponse> waitingCallbacks;

  Steps Fetch();
  void Take(const std::string& body);
  void ProcessCallbacks(const Response* said);
};

}  // namespace Orvane::Utils
