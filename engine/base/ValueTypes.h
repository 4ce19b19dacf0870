// The kinds of value that a field can hold. Included by Fields.h.
#pragma once

#include <optional>
#include <span>

#include "engine/base/Fields.h"

namespace engine {
namespace detail {

// Plain values. ValueTypes.cpp defines how each one is stored.
template <class T>
void ReadPlain(T& value, const Json& stored, FieldReader& reader);
template <class T>
void WritePlain(const T& value, Json& stored);

template <class T>
int FloatsIn() {
  if constexpr (std::is_same_v<T, float>) return 1;
  if constexpr (std::is_same_v<T, Vector2>) return 2;
  if constexpr (std::is_same_v<T, Vector3>) return 3;
  if constexpr (std::is_same_v<T, Vector4> || std::is_same_v<T, Color>) return 4;
  return 0;
}

template <class T>
class PlainType : public ValueType {
 public:
  void Read(void* value, const Json& stored, FieldReader& reader) const override {
    ReadPlain(*static_cast<T*>(value), stored, reader);
  }
  void Write(const void* value, const void*, Json& stored) const override {
    WritePlain(*static_cast<const T*>(value), stored);
  }
  void Copy(void* to, const void* from, const Copies&) const override {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
  }
  bool Equal(const void* a, const void* b) const override {
    return *static_cast<const T*>(a) == *static_cast<const T*>(b);
  }
  float* AsFloats(void* value, int& count) const override {
    count = FloatsIn<T>();
    return count ? static_cast<float*>(value) : nullptr;
  }
};

// An enumeration, stored by name. The number of a declared member is accepted, too.
class EnumType : public ValueType {
 public:
  EnumType(size_t size, std::span<const std::string_view> names) : size_(size), names_(names) {}

  void Read(void* value, const Json& stored, FieldReader& reader) const override;
  void Write(const void* value, const void*, Json& stored) const override;
  void Copy(void* to, const void* from, const Copies&) const override;
  bool Equal(const void* a, const void* b) const override;

 private:
  size_t size_;
  std::span<const std::string_view> names_;
};

template <class T>
class RecordValueType : public ValueType {
 public:
  void Read(void* value, const Json& stored, FieldReader& reader) const override {
    if constexpr (requires(T& t) { t.ReadStored(stored, reader); }) {
      static_cast<T*>(value)->ReadStored(stored, reader);
    } else {
      type_.Read(value, stored, reader);
    }
  }
  void Write(const void* value, [[maybe_unused]] const void* defaults, Json& stored) const override {
    if constexpr (requires(const T& t) { t.WriteStored(stored); }) {
      static_cast<const T*>(value)->WriteStored(stored);
    } else {
      type_.Write(value, defaults ? defaults : &defaults_, stored);
    }
  }
  void Copy(void* to, const void* from, const Copies& copies) const override { type_.Copy(to, from, copies); }
  bool Equal(const void* a, const void* b) const override { return type_.Equal(a, b); }

 private:
  T defaults_{};
  RecordType type_ = RecordType::Of(defaults_);
};

bool IsNull(const Json& stored);
std::optional<std::string> ReadName(const Json& stored, FieldReader& reader);  // the text; nullopt for null

// A list of values of another type.
class ListType : public ValueType {
 public:
  void Read(void* value, const Json& stored, FieldReader& reader) const override;
  void Write(const void* value, const void*, Json& stored) const override;
  void Copy(void* to, const void* from, const Copies& copies) const override;
  bool Equal(const void* a, const void* b) const override;

 protected:
  explicit ListType(const ValueType& element) : element_(element) {}

  virtual size_t Size(const void* list) const = 0;
  virtual void Resize(void* list, size_t size) const = 0;  // new elements have their own defaults
  virtual void* At(void* list, size_t i) const = 0;

 private:
  const ValueType& element_;
};

template <class T>
class VectorType final : public ListType {
 public:
  VectorType() : ListType(ValueTypeOf<T>()) {}

 private:
  static auto& In(void* list) { return *static_cast<std::vector<T>*>(list); }

  size_t Size(const void* list) const override { return static_cast<const std::vector<T>*>(list)->size(); }
  void Resize(void* list, size_t size) const override {
    In(list).clear();
    In(list).resize(size);
  }
  void* At(void* list, size_t i) const override { return &In(list)[i]; }
};

// A value that starts absent. Stored null makes it absent again.
template <class T>
class OptionalType final : public ValueType {
 public:
  void Read(void* value, const Json& stored, FieldReader& reader) const override {
    auto& optional = *static_cast<std::optional<T>*>(value);
    if (IsNull(stored)) return optional.reset();
    if (!optional) optional.emplace(T{});
    ValueTypeOf<T>().Read(&*optional, stored, reader);
  }
  void Write(const void* value, const void* defaults, Json& stored) const override {
    auto& optional = *static_cast<const std::optional<T>*>(value);
    auto* usual = static_cast<const std::optional<T>*>(defaults);
    if (optional) ValueTypeOf<T>().Write(&*optional, usual && *usual ? &**usual : nullptr, stored);
  }
  void Copy(void* to, const void* from, const Copies& copies) const override {
    auto& target = *static_cast<std::optional<T>*>(to);
    auto& source = *static_cast<const std::optional<T>*>(from);
    if (!source) return target.reset();
    ValueTypeOf<T>().Copy(&target.emplace(T{}), &*source, copies);
  }
  bool Equal(const void* a, const void* b) const override {
    auto &x = *static_cast<const std::optional<T>*>(a), &y = *static_cast<const std::optional<T>*>(b);
    return x.has_value() == y.has_value() && (!x || ValueTypeOf<T>().Equal(&*x, &*y));
  }
};

template <class T>
class RefType final : public ValueType {
 public:
  void Read(void* value, const Json& stored, FieldReader& reader) const override {
    auto& ref = *static_cast<Ref<T>*>(value);
    ref = nullptr;
    auto name = ReadName(stored, reader);
    if (!name) return;
    if constexpr (std::is_base_of_v<Asset, T>) {
      ref = LoadAsset<T>(*name);
      if (!ref) reader.Error(Concat("there is no ", TypeName<T>(), " \"", *name, "\""));
    } else {
      reader.Refer({&ref, Set, TypeName<T>()}, *name);
    }
  }
  // Only assets have names. References into a scene are written by hand, never saved by a tool.
  void Write(const void* value, const void*, Json& stored) const override {
    if constexpr (std::is_base_of_v<Asset, T>) {
      if (T* asset = *static_cast<const Ref<T>*>(value)) WritePlain(AssetName(asset), stored);
    }
  }
  void Copy(void* to, const void* from, const Copies& copies) const override {
    auto& source = *static_cast<const Ref<T>*>(from);
    auto& target = *static_cast<Ref<T>*>(to);
    target = source;
    if constexpr (!std::is_base_of_v<Asset, T>) {
      if (!source) return;
      auto* original = dynamic_cast<Referable*>(source.get());
      Referable* copy = copies.For(original);
      if (copy != original) Set(&target, copy);
    }
  }
  bool Equal(const void* a, const void* b) const override {
    return static_cast<const Ref<T>*>(a)->get() == static_cast<const Ref<T>*>(b)->get();
  }

 private:
  static bool Set(void* ref, Referable* target) {
    T* cast = dynamic_cast<T*>(target);
    *static_cast<Ref<T>*>(ref) = cast;
    return cast;
  }
};

template <class T>
struct TypeFor {
  using Type =
      std::conditional_t<requires(T& t, int& v) { t.VisitFields(v); }, RecordValueType<T>, PlainType<T>>;
};
template <class T>
  requires std::is_enum_v<T>
struct TypeFor<T> {
  struct Type : EnumType {
    Type() : EnumType(sizeof(T), enumNames<T>) {}
  };
};
template <class T>
struct TypeFor<std::vector<T>> {
  using Type = VectorType<T>;
};
template <>
struct TypeFor<std::vector<bool>> {  // pointers to its elements are impossible
  using Type = PlainType<std::vector<bool>>;
};
template <class T>
struct TypeFor<std::optional<T>> {
  using Type = OptionalType<T>;
};
template <class T>
struct TypeFor<Ref<T>> {
  using Type = RefType<T>;
};

}  // namespace detail

template <class T>
const ValueType& ValueTypeOf() {
  static const typename detail::TypeFor<T>::Type type;
  return type;
}

}  // namespace engine
