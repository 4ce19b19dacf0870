// Converts a model's nodes to objects of the scene: the same tree with the same names, in the file's order. A
// node with a mesh gets a Shape. Everything else is up to the caller.
#pragma once

#include "engine/model/Shape.h"
#include "engine/scene/Object.h"

namespace engine {

// Reads records that refer to objects, or to their components, by the object's name alone. The nearest object
// with that name counts: names are searched below a given object, then below its parent, and so on.
class ReaderByName : public FieldReader {
 public:
  ReaderByName(std::string file, const Object& near) : FieldReader(std::move(file)), near_(near) {}

  void Refer(const Reference& reference, const std::string& name) override;

 private:
  const Object& near_;
};

// Notes on a node of a model: "extras" in its file. They are named like the fields of the records that they
// are meant for.
class Notes : public Component {
 public:
  std::string text;  // JSON

  // Writes the notes into the fields of the records. Each note must match a field of at least one record.
  template <class... Records>
  void LayOver(Records&... records) const {
    LayOver({Target(records)...});
  }

  FIELDS(text)

 private:
  struct Named {
    RecordType type;
    void* record;
  };

  template <class Record>
  static Named Target(Record& record) {
    return {RecordType::Of(record), &record};
  }
  void LayOver(const std::vector<Named>& records) const;
};

// Returns the first node's object. All places in a model are mirrored in x, and so are the notes with these
// names, at any depth. Each object becomes active when it is made, unless the parent is inactive.
Object* MakeObjects(Model& model, Object* parent, const std::vector<std::string_view>& mirroredNotes = {});

}  // namespace engine
