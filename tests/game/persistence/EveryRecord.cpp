#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <set>

#include "game/models/AllTypes.h"
#include "game/models/TypeName.h"
#include "game/persistence/ProtoSerializer.h"
#include "tests/game/persistence/Hex.h"
#include "tests/game/persistence/RecordFiller.h"

using namespace ProtoModels;

namespace {

std::string Encode(int32_t key, const AnyValue& value) {
  WireWriter writer;
  ProtoSerializer::Serialize(key, value, writer);
  return std::string(writer.bytes());
}

AnyValue Decode(int32_t key, std::string_view bytes, AnyValue into = {}) {
  WireReader reader(bytes);
  return ProtoSerializer::Deserialize(key, std::move(into), reader);
}

// Whether a record is the result of reading one message twice: all is the same, but lists are twice as long.
template <class T>
bool IsTwice(const T& twice, const T& once) {
  return twice == once || once != once;  // NaN
}
template <class T>
bool IsTwice(const List<T>& twice, const List<T>& once) {
  return twice.size() == 2 * once.size();
}
template <class T>
bool IsTwice(const Nested<T>& twice, const Nested<T>& once);

template <class Record, class... Field>
bool AreTwice(const Record& twice, const Record& once, FieldList<Field...>) {
  return (IsTwice(twice.*Field::member, once.*Field::member) && ...);
}
template <class T>
bool IsTwice(const Nested<T>& twice, const Nested<T>& once) {
  if (!twice || !once) return twice == once;
  return AreTwice(*twice, *once, typename T::template Fields<T>());
}

// What the tests need for a record of which they know only the key.
struct RecordTest {
  std::string_view name;
  std::type_index type;
  void (*fill)(RecordFiller& filler, void* record);
  bool (*isTwice)(const void* twice, const void* once);
  std::string_view (*undeclared)(const void* record);
  std::set<int> fields;  // their numbers
};

template <class... Field>
std::set<int> NumbersOf(FieldList<Field...>) {
  return {Field::number...};
}

template <class T>
RecordTest TestOf() {
  if constexpr (std::is_enum_v<T>) {
    return {TypeName<T>(), typeid(T), nullptr, nullptr, nullptr, {}};
  } else {
    auto fill = [](RecordFiller& filler, void* record) { filler.Fill(*static_cast<T*>(record)); };
    auto isTwice = [](const void* twice, const void* once) {
      return AreTwice(*static_cast<const T*>(twice), *static_cast<const T*>(once),
                      typename T::template Fields<T>());
    };
    auto undeclared = [](const void* record) -> std::string_view {
      if constexpr (requires(T t) { t.undeclared; }) return static_cast<const T*>(record)->undeclared;
      return "";
    };
    return {TypeName<T>(), typeid(T), fill, isTwice, undeclared, NumbersOf(typename T::template Fields<T>())};
  }
}

template <class... T>
std::vector<RecordTest> TestsOf(Types<T...>) {
  return {TestOf<T>()...};
}

// One for each key.
template <class... Group>
std::vector<RecordTest> AllTests(Types<Group...>) {
  std::vector<RecordTest> tests;
  (std::ranges::copy(TestsOf(Group()), std::back_inserter(tests)), ...);
  std::ranges::sort(tests, {}, [](const RecordTest& test) { return ProtoSerializer::GetKeyImpl(test.type); });
  return tests;
}

}  // namespace

TEST(EveryRecord, SurvivesBeingWrittenAndRead) {
  for (const RecordTest& test : AllTests(AllGroups())) {
    if (!test.fill) continue;
    int32_t key = ProtoSerializer::GetKeyImpl(test.type);
    for (uint32_t seed = 1; seed <= 5; ++seed) {
      SCOPED_TRACE(testing::Message() << test.name << ", seed " << seed);
      AnyValue original = Decode(key, "");
      RecordFiller filler(seed);
      test.fill(filler, original.value.get());

      std::string bytes = Encode(key, original);
      AnyValue once = Decode(key, bytes);
      EXPECT_EQ(Hex(Encode(key, once)), Hex(bytes));

      AnyValue twice = Decode(key, bytes, Decode(key, bytes));
      EXPECT_TRUE(test.isTwice(twice.value.get(), once.value.get()));
    }
  }
}

// The file has a message of each type with all of its fields, in the order of the keys. This is how they have
// always been stored.
TEST(EveryRecord, ReadsAndWritesWhatWasAlwaysStored) {
  std::vector<RecordTest> tests = AllTests(AllGroups());
  std::ifstream file(TESTS_FOLDER "/game/persistence/messages.txt");
  int32_t key = 0;
  for (std::string name, message; file >> name >> message; ++key) {
    SCOPED_TRACE(name);
    ASSERT_LT(key, std::ssize(tests));
    const RecordTest& test = tests[static_cast<size_t>(key)];
    EXPECT_EQ(test.name, name);

    std::string bytes = Bytes(message);
    WireReader reader(bytes);
    bool isEnumeration = !test.fill;
    if (isEnumeration) reader.NextField();
    AnyValue value = ProtoSerializer::Deserialize(key, {}, reader);
    EXPECT_EQ(Hex(Encode(key, value)), Hex(bytes));
    if (isEnumeration) continue;
    EXPECT_EQ(test.undeclared(value.value.get()), "");

    std::set<int> stored;
    WireReader again(bytes);
    while (int number = again.NextField()) {
      stored.insert(number);
      again.Skip();
    }
    EXPECT_EQ(test.fields, stored) << "don't add fields (see game/models/Record.h)";
  }
  EXPECT_EQ(key, 315);
  EXPECT_EQ(tests.size(), 315u);
}
