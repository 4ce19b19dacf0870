// A real Java machine. The tests use it one after the other, each as a new program would.
#include "engine/java/Jvm.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace {

using namespace engine;

const char* trial = "trial.Trial";

// This test comes first, because a process that has started a Java machine keeps it.
TEST(WithoutJava, ThatIsSaid) {
  std::string path = std::getenv("PATH"), home = std::getenv("JAVA_HOME") ? std::getenv("JAVA_HOME") : "";
  setenv("PATH", "/nowhere", 1);
  setenv("JAVA_HOME", "/nowhere", 1);
  std::string why;
  try {
    Jvm::Start({});
  } catch (const std::exception& error) {
    why = error.what();
  }
  EXPECT_EQ(why, "this computer has no Java");
  setenv("PATH", path.c_str(), 1);
  home.empty() ? unsetenv("JAVA_HOME") : setenv("JAVA_HOME", home.c_str(), 1);
}

// A process can start only one Java machine, so each case runs in a process of its own.
TEST(WithoutJava, OneThatCanNotStartLeavesTheProgramRunning) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  auto play = [](const char* options) {
    setenv("JAVA_TOOL_OPTIONS", options, 1);
    for (int attempt = 0; attempt < 2; ++attempt) {
      try {
        Jvm::Start({});
      } catch (const std::exception& why) {
        std::cerr << why.what() << "; ";
      }
    }
    std::exit(7);
  };
  for (const char* options : {"-XX:+UseG1GC", "-agentlib:nowhere", "-XX:Nonsense"}) {
    EXPECT_EXIT(play(options), testing::ExitedWithCode(7), "Java can't start; .*Java can't start; ")
        << options;
  }
}

class JvmTest : public testing::Test {
 protected:
  Jvm& java = StartElsewhere();

  // Starts Java in another thread, as the game does. The main thread is only a guest.
  static Jvm& StartElsewhere() {
    Jvm* started = nullptr;
    std::thread([&] { started = &Jvm::Start({"java", "java_trial"}); }).join();
    return *started;
  }

  void TearDown() override { Statics::Reset(); }

  template <class T>
  T Ask(const std::string& method, const JavaValues& arguments = {}) {
    return java.CallStatic(trial, method, arguments).As<T>();
  }

  // Runs frames until the condition holds. Java doesn't follow the test's clock, so this takes real time.
  template <class Condition>
  static bool WaitUntil(Condition holds) {
    for (int i = 0; i < 10000; ++i) {
      Application::RunCalls();
      if (holds()) return true;
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return false;
  }
};

TEST_F(JvmTest, AMethodIsChosenByWhatTheArgumentsFit) {
  JavaObject somebody = java.New(trial, {"Ann"});
  JavaValue bottom = java.StaticField("trial.Trial$Place", "BOTTOM");
  const std::pair<JavaValues, const char*> cases[] = {
      {{"1"}, "text"},
      {{1}, "number"},
      {{1.0f}, "fraction"},
      {{true}, "yes or no"},
      {{somebody}, "thing"},
      {{std::monostate()}, "text"},
      {{bottom, somebody}, "BOTTOM Ann"},
      {{bottom, {}}, "BOTTOM nobody"},
  };
  for (auto& [arguments, which] : cases) EXPECT_EQ(Ask<std::string>("which", arguments), which);
  EXPECT_EQ(java.Call(somebody, "getName").As<std::string>(), "Ann");
}

// Java would make this file for debugging tools, which the game doesn't need. If the game was killed, the
// file would stay.
TEST_F(JvmTest, NoFileLiesAboutWhileItRuns) {
  std::this_thread::sleep_for(std::chrono::milliseconds(300));  // a thread of Java's own would make the file
  EXPECT_FALSE(std::filesystem::exists(Concat("/tmp/.java_pid", getpid())));
}

TEST_F(JvmTest, ValuesComeBackAsTheyWere) {
  const JavaValue values[] = {{},
                              true,
                              false,
                              -7,
                              0.1f,
                              "",
                              "\xC3\xA9 \xE5\xB9\xBF \xF0\x9F\x9A\x97",
                              std::string("a\0b", 3),
                              JavaValues{1, "two", JavaValues{3.0f}}};
  for (auto& value : values) EXPECT_EQ(java.CallStatic(trial, "same", {value}), value);
  EXPECT_EQ(Ask<int>("length", {"\xF0\x9F\x9A\x97"}), 1);

  JavaValues things = Ask<JavaValues>("things");
  ASSERT_EQ(things.size(), 3u);
  EXPECT_EQ(java.Call(things[2].As<JavaObject>(), "getName"), JavaValue("last"));
  EXPECT_FALSE(things[1].As<JavaObject>());
  EXPECT_ANY_THROW(things[0].As<int>());
}

// An error in Java is thrown as an exception, and must not disturb the next call.
TEST_F(JvmTest, MistakesAreThrown) {
  JavaObject hidden = Ask<JavaObject>("hidden");
  const std::pair<std::function<void()>, const char*> cases[] = {
      {[&] { java.CallStatic(trial, "fail", {"no money"}); }, "no money"},
      {[&] { java.Call(hidden, "run"); }, "it ran"},
      {[&] { java.CallStatic(trial, "missing"); }, "missing"},
      {[&] { java.CallStatic(trial, "length", {4}); }, "length"},
      {[&] { java.CallStatic("trial.Missing", "length"); }, "trial.Missing"},
      {[&] { java.New(trial); }, "trial.Trial"},
      {[&] { java.StaticField(trial, "missing"); }, "missing"},
      {[&] { java.Implement("trial.Missing", {}); }, "trial.Missing"},
      {[&] { java.Call({}, "getName"); }, "getName"},
  };
  for (auto& [call, why] : cases) {
    try {
      call();
      ADD_FAILURE() << why;
    } catch (const std::exception& error) {
      EXPECT_NE(std::string(error.what()).find(why), std::string::npos) << error.what();
    }
    EXPECT_EQ(Ask<int>("length", {"four"}), 4);
  }
}

TEST_F(JvmTest, AListenerHearsOnTheMainThread) {
  std::vector<JavaValues> heard;
  bool ended = false;
  Log::Keep();
  JavaObject listener =
      java.Implement("trial.Trial$Listener", [&](const std::string& method, const JavaValues& told) {
        EXPECT_TRUE(Application::OnMainThread());
        if (method == "end") {
          ended = true;
          throw std::runtime_error("nobody minds");
        }
        heard.push_back(told);
      });
  EXPECT_TRUE(Ask<bool>("isItself", {listener}));

  java.CallStatic(trial, "tellNow", {listener});
  ASSERT_EQ(heard.size(), 1u) << "at once";
  EXPECT_EQ(heard[0], (JavaValues{"\xF0\x9F\x9A\x97", 1, 0.5f, true, {}}));

  heard.clear();
  java.CallStatic(trial, "tellLater", {listener, 100});
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_TRUE(heard.empty()) << "not before the next frame";
  ASSERT_TRUE(WaitUntil([&] { return ended; }));
  EXPECT_TRUE(Log::Has("nobody minds"));
  ASSERT_EQ(heard.size(), 100u);
  for (int i = 0; i < 100; ++i) EXPECT_EQ(heard[static_cast<size_t>(i)][1], JavaValue(i + 1));
}

TEST_F(JvmTest, AListenerLivesAsLongAsJavaHasIt) {
  auto token = std::make_shared<int>();
  std::weak_ptr<int> seen = token;
  java.CallStatic(trial, "keep", {java.Implement("trial.Trial$Listener", [token](auto&, auto&) {})});
  token = nullptr;
  Application::RunCalls();
  EXPECT_FALSE(seen.expired());
  EXPECT_TRUE(WaitUntil([&] {
    java.CallStatic(trial, "keep", {JavaValue()});
    return seen.expired();
  }));
}

// The game makes several calls in each frame, for hours.
TEST_F(JvmTest, CallsLeaveNothingBehind) {
  for (int i = 0; i < 1000; ++i) {
    JavaObject somebody = java.New(trial, {"Ann"});
    java.CallStatic(trial, "which", {java.StaticField("trial.Trial$Place", "TOP"), somebody});
    EXPECT_EQ(Ask<JavaValues>("things").size(), 3u);
  }
  EXPECT_TRUE(WaitUntil([&] { return Ask<int>("alive") == 0; }));
}

}  // namespace
