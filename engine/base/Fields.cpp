#include "engine/base/Fields.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace engine {

const RecordType::Field* RecordType::Find(std::string_view name) const {
  for (const Field& field : fields) {
    if (field.name == name) return &field;
  }
  return nullptr;
}

void RecordType::Read(void* record, const Json& stored, FieldReader& reader) const {
  if (!stored.is_object()) return reader.Error("expected named fields");
  for (auto& [name, value] : stored.items()) {
    FieldReader::Step step(reader, name);
    if (auto* field = Find(name)) {
      field->type->Read(field->In(record), value, reader);
    } else {
      reader.Error("there is no such field");
    }
  }
}

void RecordType::Write(const void* record, const void* defaults, Json& stored) const {
  stored = Json::object();
  for (const Field& field : fields) {
    if (field.type->Equal(field.In(record), field.In(defaults))) continue;
    field.type->Write(field.In(record), field.In(defaults), stored[std::string(field.name)]);
  }
}

void RecordType::Copy(void* to, const void* from, const Copies& copies) const {
  for (const Field& field : fields) field.type->Copy(field.In(to), field.In(from), copies);
}

bool RecordType::Equal(const void* a, const void* b) const {
  for (const Field& field : fields) {
    if (!field.type->Equal(field.In(a), field.In(b))) return false;
  }
  return true;
}

void FieldReader::Error(std::string_view what) {
  ++errors_;
  Log::Error(place_, ": ", what);
}

void FieldReader::Refer(const Reference&, const std::string&) {
  Error("only a scene can refer to objects and components");
}

FieldReader::Step::Step(FieldReader& reader, std::string_view name)
    : reader_(reader), length_(reader.place_.size()), wasInFile_(reader.inFile_) {
  reader.place_.append(reader.inFile_ ? ": " : "/").append(name);
  reader.inFile_ = false;
}

FieldReader::Step::~Step() {
  reader_.place_.resize(length_);
  reader_.inFile_ = wasInFile_;
}

Copies::~Copies() {
  for (Referable* original : originals_) original->copy_ = nullptr;
}

void Copies::Add(Referable* original, Referable* copy) {
  original->copy_ = copy;
  originals_.push_back(original);
}

}  // namespace engine
