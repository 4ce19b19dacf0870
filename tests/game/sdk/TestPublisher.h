// A publisher that behaves like the real one: a call returns at once, and its results arrive some frames
// later. The test lists the results as words, which arrive one after the other, some frames apart. "pause"
// takes a second.
#pragma once

#include <sstream>

#include "engine/scene/World.h"
#include "game/sdk/api/OrvaneClientFactory.h"

class TestPublisher : public Orvane::OrvaneClientFactory {
 public:
  std::map<std::string, std::string> appInfo;
  std::vector<Orvane::Api::PayPoint> payPoints;
  std::string channel;
  bool lacksPrices = false;  // it throws when it is asked for them

  std::string video = "open reward close";           // also: refuse
  std::string interstitial = "open close";           // also: click
  std::string payment = "success";                   // also: failure, cancel; late: during the next payment
  std::string exit = "confirm";                      // or: cancel
  std::string code = R"({"award": {"Coin": 100}})";  // a code's award; empty: it is refused; or: cancel
  bool isLoaded = true;

  std::vector<std::string> asked;  // "Pay 7 code name 600"

  // Makes a publisher that the game uses from now on.
  static std::shared_ptr<TestPublisher> Join(std::map<std::string, std::string> appInfo = {}) {
    auto publisher = std::make_shared<TestPublisher>();
    publisher->appInfo = std::move(appInfo);
    Use(publisher);
    return publisher;
  }

  int Count(std::string_view question) const { return static_cast<int>(std::ranges::count(asked, question)); }

  std::unique_ptr<Orvane::Common::ISdkProxyClient> SdkProxy() override {
    return std::make_unique<Client>(*this);
  }
  std::unique_ptr<Orvane::Common::IInterstitialAdClient> InterstitialAd() override {
    return std::make_unique<Interstitial>(*this);
  }
  std::unique_ptr<Orvane::Common::IRewardVideoAdClient> RewardVideoAd() override {
    return std::make_unique<Video>(*this);
  }
  void CallActivity(const std::string& method, const std::vector<Json>&) override {
    asked.push_back(method);
    if (method == "Missing") throw std::runtime_error("there is no such method");
  }

 private:
  using Failure = Orvane::Api::FailedEventArgs;

  struct Stage : Component {};

  static Steps Play(std::string words, std::function<void(const std::string&)> happen) {
    std::istringstream script(words);
    for (std::string word; script >> word;) {
      if (word == "pause") {
        co_await RealSeconds{1};
        continue;
      }
      for (int i = 0; i < 3; ++i) co_await NextFrame{};
      happen(word);
    }
  }

  template <class Happen>
  static void Later(const std::string& words, Happen happen) {
    static Ref<Stage> stage;
    if (!stage) {
      Object* object = World::Create("Stage of the test's publisher");
      World::Keep(*object);
      stage = object->Add<Stage>();
    }
    stage->Run(Play(words, happen));
  }

  struct Client : Orvane::Common::ISdkProxyClient {
    TestPublisher& publisher;

    explicit Client(TestPublisher& publisher) : publisher(publisher) {}

    template <class... Parts>
    void Note(const Parts&... parts) {
      publisher.asked.push_back(Concat(parts...));
    }

    std::string GetAppInfo(const std::string& key, const std::string& otherwise) override {
      auto found = publisher.appInfo.find(key);
      return found == publisher.appInfo.end() ? otherwise : found->second;
    }
    std::string GetChannel() override { return publisher.channel; }
    std::string GetVersionName() override { return "1.0"; }
    std::vector<Orvane::Api::PayPoint> GetPayPoints() override {
      if (publisher.lacksPrices) throw std::runtime_error("no prices today");
      return publisher.payPoints;
    }
    Orvane::Api::PayPoint GetPayPoint(int id) override {
      for (auto& point : publisher.payPoints) {
        if (point.id == id) return point;
      }
      return {};
    }
    void LogEvent(const std::string& name, const std::string& data) override { Note(name, " ", data); }

    void Pay(int id, const std::string& code, const std::string& name, int price) override {
      Note("Pay ", id, " ", code, " ", name, " ", price);
      AnswerPayment(id);
    }
    void CheckPay(int id, const std::string& code) override {
      Note("CheckPay ", id, " ", code);
      AnswerPayment(id);
    }
    void AnswerPayment(int id) {
      Later(publisher.payment, [this, id](const std::string& word) {
        if (word == "success" || word == "late") OnPaid.Call(*this, id);
        if (word == "success") OnPaySuccess.Call(*this);
        if (word == "failure") OnPayFailure.Call(*this, Failure{3, "no money"});
        if (word == "cancel") OnPayCanceled.Call(*this);
      });
    }

    void ExCode() override { ExCode("typed"); }
    void ExCode(const std::string& code) override {
      Note("ExCode ", code);
      Later("answer", [this](const std::string&) {
        if (publisher.code == "cancel") return OnExcodeCanceled.Call(*this);
        if (publisher.code.empty()) return OnExcodeFailure.Call(*this, Failure{0, "used up"});
        OnExcodeSuccess.Call(*this, {.Type = publisher.code});
      });
    }

    void Exit() override {
      Later(publisher.exit, [this](const std::string& word) {
        if (word == "confirm") return OnExitConfirm.Call(*this);
        OnExitCancel.Call(*this);
      });
    }
  };

  struct Interstitial : Orvane::Common::IInterstitialAdClient {
    TestPublisher& publisher;

    explicit Interstitial(TestPublisher& publisher) : publisher(publisher) {}

    bool IsLoaded() override { return publisher.isLoaded; }
    void ShowAd() override {
      publisher.asked.push_back("interstitial");
      Later(publisher.interstitial, [this](const std::string& word) {
        if (word == "open") OnAdOpened.Call(*this);
        if (word == "click") OnAdClicked.Call(*this);
        if (word == "close") OnAdClosed.Call(*this);
      });
    }
  };

  struct Video : Orvane::Common::IRewardVideoAdClient {
    TestPublisher& publisher;

    explicit Video(TestPublisher& publisher) : publisher(publisher) {}

    bool IsLoaded() override { return publisher.isLoaded; }
    void ShowAd() override {
      publisher.asked.push_back("video");
      Later(publisher.video, [this](const std::string& word) {
        if (word == "open") OnAdOpened.Call(*this);
        if (word == "reward") OnAdRewarded.Call(*this, {"coins", 20});
        if (word == "close") OnAdClosed.Call(*this);
        if (word == "refuse") OnAdFailed.Call(*this, Failure{0, "no network"});
      });
    }
  };
};
