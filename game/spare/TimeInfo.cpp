#include "game/spare/TimeInfo.h"

#include <chrono>
#include <cmath>
#include <cstdio>

#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/net/WebRequest.h"
#include "game/core/QvFormat.h"
#include "game/core/Ticks.h"

namespace Orvane::Utils {
namespace {

using namespace std::chrono;

constexpr sys_days firstDay = January / 1 / 1;  // a Monday

// Parses "2024-01-31T07:05:00" or "01/31/2024 07:05:00", and ignores the rest of the text.
int64_t ReadDate(const std::string& text) {
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
  const bool isRead =
      std::sscanf(text.c_str(), "%4d-%2d-%2d%*1[T ]%2d:%2d:%2d", &year, &month, &day, &hour, &minute,
                  &second) == 6 ||
      std::sscanf(text.c_str(), "%2d/%2d/%4d %2d:%2d:%2d", &month, &day, &year, &hour, &minute, &second) == 6;
  const year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                            std::chrono::day(static_cast<unsigned>(day)));
  const bool isTime = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  if (!isRead || !date.ok() || year < 1 || !isTime) throw std::runtime_error("no date: " + text);
  const int64_t seconds = (sys_days(date) - firstDay).count() * 86'400 + hour * 3600 + minute * 60 + second;
  return seconds * Ticks::perSecond;
}

int64_t MondayOf(int64_t date) {
  const int64_t day = date / Ticks::perDay;
  return (day - day % 7) * Ticks::perDay + date % Ticks::perDay;
}

int64_t Since1970(int64_t date, int64_t unit) {
  const int64_t start = (sys_days() - firstDay).count() * Ticks::perDay;
  return std::llrint(static_cast<long double>(date - start) /
                     static_cast<long double>(unit));  // rounds halves to even
}

}  // namespace

void TimeInfo::OnCreated() {
  World::Keep(object());
  StartGetData(true, {this, [this](const Response*) {
                        int days, hours, minutes, seconds;
                        CountDownTimer(GetTournamentTimeleft(), days, hours, minutes, seconds);
                        Log::Info("TimeInfo current: ", QvFormat::FormatMoment(GetCurrentDateTime()));
                        Log::Info("TimeInfo week range: ", GetCurrentWeekRangeString());
                        Log::Info("TimeInfo previous week range ", GetPreviousWeekRangeString());
                        Log::Info("TimeInfo tournament timeleft ", days, "D ", hours, "H:", minutes,
                                  "M:", seconds, "S");
                      }});
}

void TimeInfo::StartGetData(bool forceRenew, OnResponse callback) {
  if (callback) {
    Log::Info("TimeInfo add callback to waiting Stack");
    waitingCallbacks.push_back(std::move(callback));
  }
  if (!forceRenew && response) {
    Log::Info("TimeInfo callback from CACHE");
    return ProcessCallbacks(&*response);
  }
  if (!isWaitingResponse) Run(Fetch());
}

Steps TimeInfo::Fetch() {
  const std::string address =
      Concat(webServiceUrl, "?platform=0&version=", version, "&ran=", GetCurrentTotalSeconds());
  isWaitingResponse = true;
  const WebRequest web(
      {.address = address, .headers = {"Content-Type: application/json"}, .largestReply = 1 << 20});
  Log::Info("TimeInfo start get data: ", address);
  for (float elapsed = 0; !web.reply() && elapsed < 10;) {
    elapsed += co_await NextFrame{};
    if (elapsed >= 10) Log::Info("TimeInfo Error: Timeout 10s");
  }
  const WebReply* reply = web.reply();
  if (reply) Log::Info(reply->body);
  if (reply && reply->worked()) {
    Take(reply->body);
  } else {
    Log::Error("TimeInfo get data error: ", reply ? reply->error : "", " ||| isDone: ", reply != nullptr);
    ProcessCallbacks(nullptr);
  }
  isWaitingResponse = false;
}

void TimeInfo::Take(const std::string& body) {
  Response said;
  try {
    const Json stored = ParseJson(body);
    said.code = stored.at("code").get<int32_t>();
    said.data.dateTime = ReadDate(stored.at("data").at("dateTime").get<std::string>());
  } catch (const std::exception& mistake) {
    Log::Info("TimeInfo request data error: ", mistake.what());
    return ProcessCallbacks(nullptr);
  }
  const bool isNewer = response && response->data.dateTime < said.data.dateTime;
  if (isNewer) Log::Info("TimeInfo renew data");
  if (!response || isNewer) {
    response = said;
    timeFetchedData = Clock::RealTime();
  }
  isDataFetched = true;
  ProcessCallbacks(&*response);
}

void TimeInfo::ProcessCallbacks(const Response* said) {
  while (!waitingCallbacks.empty()) {
    const OnResponse callback = std::move(waitingCallbacks.back());
    waitingCallbacks.pop_back();
    callback(said);
  }
}

int64_t TimeInfo::GetCurrentDateTime() const {
  if (!response) return Clock::LocalTicks();
  return response->data.dateTime +
         static_cast<int64_t>((Clock::RealTime() - timeFetchedData) * Ticks::perSecond);
}

int64_t TimeInfo::GetCurrentTotalSeconds() const {
  return Since1970(GetCurrentDateTime(), Ticks::perSecond);
}
int64_t TimeInfo::GetCurrentTotalMilliseconds() const {
  return Since1970(GetCurrentDateTime(), Ticks::perSecond / 1000);
}

std::string TimeInfo::GetWeekRangeString(int64_t date) {
  const sys_days monday = firstDay + days(MondayOf(date) / Ticks::perDay);
  const year_month_day start(monday), end(monday + days(6));
  char text[32];
  std::snprintf(text, sizeof text, "%02u%02u%02u%02u%d", static_cast<unsigned>(start.day()),
                static_cast<unsigned>(start.month()), static_cast<unsigned>(end.day()),
                static_cast<unsigned>(end.month()), static_cast<int>(end.year()));
  return text;
}

std::string TimeInfo::GetCurrentWeekRangeString() const {
  return GetWeekRangeString(GetCurrentDateTime());
}
std::string TimeInfo::GetPreviousWeekRangeString() const {
  return GetWeekRangeString(GetCurrentDateTime() - 7 * Ticks::perDay);
}

int64_t TimeInfo::GetTournamentTimeleft() const {
  const int64_t now = GetCurrentDateTime(), monday = MondayOf(now) / Ticks::perDay;
  return (monday + 7) * Ticks::perDay - Ticks::perSecond - now;
}
double TimeInfo::GetTournamentTimeleftInSecond() const {
  return static_cast<double>(GetTournamentTimeleft()) / Ticks::perSecond;
}

void TimeInfo::CountDownTimer(int64_t span, int& days, int& hours, int& minutes, int& seconds) {
  days = static_cast<int>(span / Ticks::perDay);
  CountDownTimer(span, hours, minutes, seconds);
}
void TimeInfo::CountDownTimer(int64_t span, int& hours, int& minutes, int& seconds) {
  hours = static_cast<int>(span / Ticks::perHour % 24);
  CountDownTimer(span, minutes, seconds);
}
void TimeInfo::CountDownTimer(int64_t span, int& minutes, int& seconds) {
  minutes = static_cast<int>(span / (60 * Ticks::perSecond) % 60);
  seconds = static_cast<int>(span / Ticks::perSecond % 60);
}

}  // namespace Orvane::Utils
