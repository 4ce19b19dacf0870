#include "game/spare/TimeInfo.h"

#include "engine/net/WebRequest.h"
#include "game/core/QvFormat.h"
#include "game/core/Ticks.h"
#include "tests/engine/ui/UiTest.h"

namespace {

using Orvane::Utils::TimeInfo;

class ServerTime : public UiTest {
 protected:
  struct Web : WebRequest::FarEnd {
    WebReply reply{.error = ""};
    bool isSlow = false;
    int asked = 0;

    void Ask(const WebRequest::Order&, Callback<WebReply> answer) override {
      ++asked;
      if (!isSlow) answer(reply);
    }
  } web;
  std::string heard;

  void SetUp() override {
    UiTest::SetUp();
    Register<TimeInfo>();
    WebRequest::Use(&web);
  }

  static std::string Answer(const std::string& date) {
    return Concat(R"({"code": 0, "data": {"dateTime": ")", date, "\"}}");
  }

  // Returns the answer that a caller gets, and the time afterwards.
  std::string Ask(bool forceRenew, const std::string& body) {
    web.reply.body = body;
    heard.clear();
    TimeInfo& time = *TimeInfo::Instance();
    time.StartGetData(forceRenew, [&](const TimeInfo::Response* said) { heard += said ? "yes " : "no "; });
    for (int i = 0; i < 3; ++i) {
      WebRequest::Receive();
      Frame(0);
    }
    return heard + QvFormat::FormatMoment(time.GetCurrentDateTime());
  }
};

TEST_F(ServerTime, GoesOnFromTheNewestAnswer) {
  EXPECT_EQ(Ask(true, "<html>"), "no 2024-01-01 00:00:00");
  for (const char* wrong : {"2024-13-01 00:00:00", "2024-01-01 25:00:00", "soon"})
    EXPECT_EQ(Ask(true, Answer(wrong)), "no 2024-01-01 00:00:00") << wrong;
  EXPECT_EQ(Ask(true, Answer("2030-12-30T10:00:00Z")), "yes 2030-12-30 10:00:00");
  Frame(5);
  const int asked = web.asked;
  EXPECT_EQ(Ask(false, "<html>"), "yes 2030-12-30 10:00:05");
  EXPECT_EQ(web.asked, asked);
  EXPECT_EQ(Ask(true, Answer("12/29/2030 10:00:00")), "yes 2030-12-30 10:00:05") << "it does not go back";
  web.isSlow = true;
  Ask(true, "");
  EXPECT_EQ(heard, "");
  for (int i = 0; i < 120; ++i) Frame(0.1f);
  EXPECT_EQ(heard, "no ");
}

TEST_F(ServerTime, AWeekEndsOnSunday) {
  for (auto [date, week, left] : {std::tuple{"2024-12-30 00:00:00", "301205012025", "6 23:59:59"},
                                  {"2025-01-05 23:00:01", "301205012025", "0 0:59:58"},
                                  {"2025-01-06 12:00:00", "060112012025", "6 11:59:59"}}) {
    EXPECT_EQ(Ask(true, Answer(date)), Concat("yes ", date));
    const TimeInfo& time = *TimeInfo::Instance();
    EXPECT_EQ(time.GetCurrentWeekRangeString(), week);
    int days, hours, minutes, seconds;
    TimeInfo::CountDownTimer(time.GetTournamentTimeleft(), days, hours, minutes, seconds);
    EXPECT_EQ(Concat(days, " ", hours, ":", minutes, ":", seconds), left);
  }
  EXPECT_EQ(TimeInfo::Instance()->GetCurrentTotalSeconds(), 1'736'164'800);
}

}  // namespace
