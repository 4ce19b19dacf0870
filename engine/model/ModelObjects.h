// Makes a model's nodes into objects of the scene: the same tree with the same names, in the file's order,
// each with a Shape where a mesh hangs on the node. What is made of them then is up to whoever asked.
#pragma once

#include "engine/model/Shape.h"
#include "engine/scene/Object.h"

namespace engine {

// Reads records that refer to objects by their names alone, or to a component there: the one nearest to an
// object of the tree is meant. Names are looked for below that object, then below the one above it, and so
// on.
class ReaderByName : public FieldReader {
 public:
  ReaderByName(std::string file, const Object& near) : FieldReader(std::move(file)), near_(near) {}

  void Refer(const Reference& reference, const std::string& name) override;

 private:
  const Object& near_;
};

// What the maker of a model noted on a node: "extras" in its file, named like the fields of the records that
// they are meant for.
class Notes : public Component {
 public:
  std::string text;  // JSON

  // Lays them over the records' values, field by field. Each name must be a field of one of them.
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

// Answers the first node's object. Places are mirrored in x, as all of a model is: also the notes of these
// names, at any depth. Everything comes to life as it is made, so an inactive parent keeps it quiet.
Object* MakeObjects(Model& model, Object* parent, const std::vector<std::string_view>& mirroredNotes = {});

}  // namespace engine
