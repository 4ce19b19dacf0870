// The building blocks of the records in this folder. A record is a saved document, a message to or from the
// server, or a part of one. It is plain data with a list of its fields' numbers, which game/persistence uses
// to read and write it:
//
//   struct Pid final {
//     Text pid;
//     UndeclaredFields undeclared;
//
//     FIELD_NUMBERS((1, pid))
//   };
//
// Don't add fields: servers and other versions of the game write these records too, and may already use the
// number. DESIGN.md says what to do instead.
//
// Numbers and initial values define the file format. The number of a field never changes. A field is written
// only if it differs from its initial value, and a missing field is read as that value. Enumerations are also
// stored by number: add new members at the end, and update the member Last.
//
// The folder heritage contains records of the maker's other games. This game only preserves them.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace ProtoModels {

// An optional text. Stored documents distinguish between an empty text and a missing one.
using Text = std::optional<std::string>;

// An optional record inside another one. To keep it alive, copy the std::shared_ptr.
//
// A record with a Nested member can't be copied, since the copy would share the inner record. Use
// ProtoIO::Clone for a real copy.
template <class T>
class Nested : public std::shared_ptr<T> {
 public:
  Nested() = default;
  Nested(T record) : std::shared_ptr<T>(std::make_shared<T>(std::move(record))) {}
  Nested(std::shared_ptr<T> record) : std::shared_ptr<T>(std::move(record)) {}
  Nested(Nested&&) = default;
  Nested& operator=(Nested&&) = default;

  T& GetOrCreate() {
    if (!*this) *this = std::make_shared<T>();
    return **this;
  }
};

// An existing list without elements: model->rooms = Empty.
struct EmptyList {};
inline constexpr EmptyList Empty;

// An optional list. A missing list reads like an empty one, and adding an element creates it. Records are
// held by pointers, so their addresses stay the same while the list grows. Lists can't be copied, for the
// same reason as Nested.
template <class T>
class List {
 public:
  static constexpr bool isOfRecords = std::is_class_v<T> && !std::is_same_v<T, std::string>;
  using Element = std::conditional_t<isOfRecords, std::shared_ptr<T>, T>;

  List() = default;
  List(EmptyList) : exists_(true) {}
  List(std::initializer_list<T> values)
    requires(!isOfRecords)
      : exists_(true), elements_(values) {}
  List(List&&) = default;
  List& operator=(List&&) = default;

  explicit operator bool() const { return exists_; }
  bool empty() const { return elements_.empty(); }
  size_t size() const { return elements_.size(); }
  const Element& operator[](size_t index) const { return elements_[index]; }
  const Element& back() const { return elements_.back(); }
  auto begin() const { return elements_.begin(); }
  auto end() const { return elements_.end(); }

  std::shared_ptr<T> Add()
    requires isOfRecords
  {
    exists_ = true;
    return elements_.emplace_back(std::make_shared<T>());
  }
  std::shared_ptr<T> Add(T record)
    requires isOfRecords
  {
    exists_ = true;
    return elements_.emplace_back(std::make_shared<T>(std::move(record)));
  }
  void Add(T value)
    requires(!isOfRecords)
  {
    exists_ = true;
    elements_.push_back(std::move(value));
  }
  void Remove(Element element) { std::erase(elements_, element); }

 private:
  bool exists_ = false;
  std::vector<Element> elements_;
};

// The bytes of all fields that a message contained but its record doesn't declare, in the order of arrival. A
// record with this member writes them back after its own fields. Other records drop them.
using UndeclaredFields = std::string;

enum class Written { WhenChanged, Always };

template <int fieldNumber, auto fieldMember, Written written = Written::WhenChanged>
struct Field {
  static constexpr int number = fieldNumber;
  static constexpr auto member = fieldMember;
  static constexpr bool always = written == Written::Always;
};

template <class... Fields>
struct FieldList {};

}  // namespace ProtoModels

// Lists the fields of a record in the order of their numbers. (2, revision, Always) is written even if it has
// its initial value.
#define FIELD_NUMBERS(...) \
  template <class Record>  \
  using Fields = ProtoModels::FieldList<__VA_OPT__(FIELD_NUMBERS_SCAN(FIELD_NUMBERS_EACH(__VA_ARGS__)))>;

#define FIELD_NUMBERS_EACH(field, ...) \
  FIELD_NUMBERS_ONE field __VA_OPT__(, FIELD_NUMBERS_AGAIN FIELD_NUMBERS_NOTHING(__VA_ARGS__))
#define FIELD_NUMBERS_ONE(number, member, ...) \
  ProtoModels::Field<number, &Record::member __VA_OPT__(, ProtoModels::Written::__VA_ARGS__)>
#define FIELD_NUMBERS_AGAIN() FIELD_NUMBERS_EACH
#define FIELD_NUMBERS_NOTHING ()

// The preprocessor expands one more field each time it scans the text: up to 340 here.
#define FIELD_NUMBERS_SCAN(...) \
  FIELD_NUMBERS_SCAN64(FIELD_NUMBERS_SCAN64(FIELD_NUMBERS_SCAN64(FIELD_NUMBERS_SCAN64(__VA_ARGS__))))
#define FIELD_NUMBERS_SCAN64(...) \
  FIELD_NUMBERS_SCAN16(FIELD_NUMBERS_SCAN16(FIELD_NUMBERS_SCAN16(FIELD_NUMBERS_SCAN16(__VA_ARGS__))))
#define FIELD_NUMBERS_SCAN16(...) \
  FIELD_NUMBERS_SCAN4(FIELD_NUMBERS_SCAN4(FIELD_NUMBERS_SCAN4(FIELD_NUMBERS_SCAN4(__VA_ARGS__))))
#define FIELD_NUMBERS_SCAN4(...) \
  FIELD_NUMBERS_SCAN1(FIELD_NUMBERS_SCAN1(FIELD_NUMBERS_SCAN1(FIELD_NUMBERS_SCAN1(__VA_ARGS__))))
#define FIELD_NUMBERS_SCAN1(...) __VA_ARGS__
