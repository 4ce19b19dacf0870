// Describes the authored fields of a type. A class lists them once, by name, in order:
//
//   class Spin : public Component {
//     float speed = 90;
//     FIELDS(speed)
//   };
//
// Loading, saving, copying of templates and the animation of fields by name all use this list. A class that
// adds fields to those of its base uses FIELDS_WITH(Spin, axis).
//
// A field is a bool, an int32_t, an int64_t, a float, a text (std::optional<std::string> where missing and
// empty differ), an enumeration with members from 0 to 127, a vector, a colour, a curve, a record with
// FIELDS, a std::optional value that may be absent, a std::vector of any of these, a Ref to an object, a
// component or an asset, or a list of calls (Calls.h). A record with a stored form of its own has
// ReadStored and WriteStored.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/TypeName.h"

namespace engine {

using Json = nlohmann::ordered_json;

class Asset;
class FieldReader;
class Copies;

// Operations on a value whose type is not known at compile time.
class ValueType {
 public:
  virtual ~ValueType() = default;

  // Applies the stored value; fields of a record that aren't stored keep their values. Mistakes are reported
  // to the reader.
  virtual void Read(void* value, const Json& stored, FieldReader& reader) const = 0;

  // Writes the value into stored, a JSON null at first, in the form that Read takes. Records leave out the
  // fields that equal defaults or, if that pointer is null, the type's own default values.
  virtual void Write(const void* value, const void* defaults, Json& stored) const = 0;
  void Write(const void* value, Json& stored) const { Write(value, nullptr, stored); }

  virtual void Copy(void* to, const void* from, const Copies& copies) const = 0;
  virtual bool Equal(const void* a, const void* b) const = 0;

  // For animation: the value's floats and their count; nullptr if the type does not consist of floats.
  virtual float* AsFloats(void*, int&) const { return nullptr; }
};

template <class T>
const ValueType& ValueTypeOf();

// The fields of a class or record, in declared order, the base's first.
class RecordType {
 public:
  struct Field {
    std::string_view name;
    size_t offset;
    const ValueType* type;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
  };

  std::vector<Field> fields;

  const Field* Find(std::string_view name) const;

  void Read(void* record, const Json& stored, FieldReader& reader) const;
  void Write(const void* record, const void* defaults, Json& stored) const;
  void Copy(void* to, const void* from, const Copies& copies) const;
  bool Equal(const void* a, const void* b) const;

  // Builds the description from a sample value, which can then also serve as the defaults.
  template <class T>
  static RecordType Of(T& value) {
    RecordType type;
    auto* start = reinterpret_cast<char*>(&value);
    auto list = [&]<class Field>(std::string_view name, Field& field) {
      auto offset = static_cast<size_t>(reinterpret_cast<char*>(&field) - start);
      type.fields.push_back({name, offset, &ValueTypeOf<Field>()});
    };
    value.VisitFields(list);
    return type;
  }
};

// Knows the current place in a file, for error messages, and handles references.
class FieldReader {
 public:
  explicit FieldReader(std::string file) : place_(std::move(file)) {}
  virtual ~FieldReader() = default;

  // Logs one line, with file and place.
  void Error(std::string_view what);
  int errors() const { return errors_; }  // so far
  const std::string& place() const { return place_; }

  // A reference to something in a scene. The target may not exist yet, so the scene's reader resolves it.
  struct Reference {
    void* ref;                           // a Ref<T>
    bool (*set)(void* ref, Referable*);  // points ref to the target; false if the target is no T
    std::string_view type;               // the name of T
  };
  virtual void Refer(const Reference& reference, const std::string& path);

  // Adds a name to the reader's place, for as long as the Step lives.
  class Step {
   public:
    Step(FieldReader& reader, std::string_view name);
    Step(const Step&) = delete;
    ~Step();

   private:
    FieldReader& reader_;
    size_t length_;
    bool wasInFile_;
  };

 private:
  std::string place_;   // "MainUI: Home/PlayButton/Image/tint"
  bool inFile_ = true;  // no name in the file has been entered yet
  int errors_ = 0;
};

// Maps originals to copies, so that references into a template become references into the copy.
class Copies {
 public:
  ~Copies();

  void Add(Referable* original, Referable* copy);
  Referable* For(Referable* original) const {
    return original && original->copy_ ? original->copy_ : original;
  }

 private:
  std::vector<Referable*> originals_;
};

// Finds an asset by its name, as the given type. Assets.h defines it.
template <class T>
T* LoadAsset(const std::string& name);
const std::string& AssetName(const Asset* asset);

#define FIELDS(...)                                   \
  template <class Visitor>                            \
  void VisitFields([[maybe_unused]] Visitor& visit) { \
    FIELDS_EACH(__VA_ARGS__)                          \
  }

#define FIELDS_WITH(Base, ...)                        \
  template <class Visitor>                            \
  void VisitFields([[maybe_unused]] Visitor& visit) { \
    Base::VisitFields(visit);                         \
    FIELDS_EACH(__VA_ARGS__)                          \
  }

// The nested FIELDS_SCAN macros make the preprocessor scan the list often enough for 340 names.
#define FIELDS_EACH(...) __VA_OPT__(FIELDS_SCAN(FIELDS_VISIT(__VA_ARGS__)))
#define FIELDS_VISIT(name, ...) \
  visit(#name, name);           \
  __VA_OPT__(FIELDS_AGAIN FIELDS_NOTHING(__VA_ARGS__))
#define FIELDS_AGAIN() FIELDS_VISIT
#define FIELDS_NOTHING ()
#define FIELDS_SCAN(...) FIELDS_SCAN4(FIELDS_SCAN4(FIELDS_SCAN4(FIELDS_SCAN4(__VA_ARGS__))))
#define FIELDS_SCAN4(...) FIELDS_SCAN3(FIELDS_SCAN3(FIELDS_SCAN3(FIELDS_SCAN3(__VA_ARGS__))))
#define FIELDS_SCAN3(...) FIELDS_SCAN2(FIELDS_SCAN2(FIELDS_SCAN2(FIELDS_SCAN2(__VA_ARGS__))))
#define FIELDS_SCAN2(...) FIELDS_SCAN1(FIELDS_SCAN1(FIELDS_SCAN1(FIELDS_SCAN1(__VA_ARGS__))))
#define FIELDS_SCAN1(...) __VA_ARGS__

}  // namespace engine

#include "engine/base/ValueTypes.h"
