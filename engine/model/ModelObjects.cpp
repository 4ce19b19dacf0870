#include "engine/model/ModelObjects.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

Object* FindBelow(const Object& top, std::string_view name) {
  for (Object* child : top.children()) {
    if (child->name == name) return child;
    if (Object* found = FindBelow(*child, name)) return found;
  }
  return nullptr;
}

void Mirror(Json& notes, const std::vector<std::string_view>& names) {
  for (auto& [name, note] : notes.items()) {
    const bool isPlace = notes.is_object() && note.is_array() && note.size() == 3 && note[0].is_number();
    if (isPlace && std::ranges::find(names, name) != names.end()) {
      note[0] = -note[0].get<float>();
    } else if (note.is_structured()) {
      Mirror(note, names);
    }
  }
}

}  // namespace

void ReaderByName::Refer(const Reference& reference, const std::string& name) {
  const Object* top = &near_;
  Object* target = FindBelow(*top, name);
  while (!target && (top = top->parent()))
    target = top->name == name ? const_cast<Object*>(top) : FindBelow(*top, name);
  if (!target) return Error(Concat("there is no object \"", name, "\""));
  if (reference.set(reference.ref, target)) return;
  for (Component* component : target->components()) {
    if (reference.set(reference.ref, component)) return;
  }
  Error(Concat("\"", name, "\" has no ", reference.type));
}

void Notes::LayOver(const std::vector<Named>& records) const {
  ReaderByName reader(object().Path(), object());
  const Json noted = ParseJson(text);
  for (auto& [name, value] : noted.items()) {
    FieldReader::Step step(reader, name);
    bool isKnown = false;
    for (const Named& named : records) {
      const RecordType::Field* field = named.type.Find(name);
      if (!field) continue;
      field->type->Read(field->In(named.record), value, reader);
      isKnown = true;
    }
    if (!isKnown) reader.Error("there is no such field");
  }
}

Object* MakeObjects(Model& model, Object* parent, const std::vector<std::string_view>& mirroredNotes) {
  std::vector<Object*> made;
  for (const Model::Node& node : model.nodes) {
    Object* above = node.parent < 0 ? parent : made[static_cast<size_t>(node.parent)];
    Object* object = made.emplace_back(World::Create(node.name, above));
    object->transform().SetLocalPosition(node.rest.place);
    object->transform().SetLocalRotation(node.rest.turn);
    object->transform().SetLocalScale(node.rest.size);
    if (!node.extras.empty()) {
      Json notes = ParseJson(node.extras);
      Mirror(notes, mirroredNotes);
      object->Add<Notes>()->text = notes.dump();
    }
    if (node.mesh >= 0) {
      auto* shape = object->Add<Shape>();
      shape->model = &model;
      shape->mesh = node.mesh;
    }
  }
  return made.empty() ? nullptr : made.front();
}

}  // namespace engine
