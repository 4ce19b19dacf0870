#include "engine/base/Callback.h"

#include <gtest/gtest.h>

#include <optional>
#include <string>

namespace engine {
namespace {

class Ear : public Referable {
 public:
  std::string heard;

  void Hear(int word) { heard += std::to_string(word); }
  void Ignore(int) {}
};

TEST(Callback, AreEqualWhenObjectAndOperationAre) {
  Ear a, b;
  Callback<int> hear(&a, &Ear::Hear), function = [](int) {};
  EXPECT_EQ(hear, Callback<int>(&a, &Ear::Hear));
  EXPECT_NE(hear, Callback<int>(&b, &Ear::Hear));
  EXPECT_NE(hear, Callback<int>(&a, &Ear::Ignore));
  EXPECT_NE(hear, function);
  EXPECT_NE(hear, nullptr);
  EXPECT_EQ(function, Callback<int>(function));
}

TEST(Callback, DoesNothingOnceItsObjectIsGone) {
  std::optional<Ear> ear(std::in_place);
  auto shared = std::make_shared<int>();
  std::string heard;
  auto hear = [&heard](int word) { heard += std::to_string(word); };
  Callback<int> callbacks[] = {{&*ear, &Ear::Hear}, {&*ear, hear}, {std::weak_ptr(shared), hear}};
  for (auto& callback : callbacks) {
    EXPECT_TRUE(callback);
    callback(1);
  }
  EXPECT_EQ(ear->heard + "/" + heard, "1/11");
  ear.reset();
  shared.reset();
  for (auto& callback : callbacks) {
    EXPECT_FALSE(callback) << "it reads as null";
    callback(2);
  }
  EXPECT_EQ(heard, "11");
  Callback<int>()(3);
}

TEST(Callback, MayDropItselfWhileItRuns) {
  Callback<> callback;
  std::string log;
  callback = [&callback, &log, held = std::string("a text that is too long to be kept in place")] {
    callback = nullptr;
    log = held;
  };
  callback();
  EXPECT_EQ(log, "a text that is too long to be kept in place");
  EXPECT_FALSE(callback);
}

TEST(Listeners, AreCalledFromASnapshot) {
  Listeners<int> listeners;
  Ear first, last;
  Callback<int> more = [&](int) {
    listeners.Remove({&last, &Ear::Hear});
    listeners.Add({&first, &Ear::Hear});
  };
  listeners.Add({&first, &Ear::Hear});
  listeners.Add(more);
  listeners.Add({&last, &Ear::Hear});
  listeners.Call(1);
  EXPECT_EQ(first.heard + "/" + last.heard, "1/1");
  listeners.Remove(more);
  listeners.Call(2);
  EXPECT_EQ(first.heard + "/" + last.heard, "122/1");
}

}  // namespace
}  // namespace engine
