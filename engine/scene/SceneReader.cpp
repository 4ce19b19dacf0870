#include "engine/scene/SceneReader.h"

#include <algorithm>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/Guard.h"

namespace engine {
namespace {

bool IsComponent(const std::string& name) {
  return name[0] >= 'A' && name[0] <= 'Z';
}

std::string NameOf(const Json& stored) {
  auto name = stored.find("name");
  return name != stored.end() && name->is_string() ? name->get<std::string>() : "";
}

int CountObjects(const Json& stored) {
  auto children = stored.find("children");
  int count = 1;
  if (children == stored.end() || !children->is_array()) return count;
  for (const Json& child : *children) {
    if (child.is_object()) count += CountObjects(child);
  }
  return count;
}

}  // namespace

// Reads fields of one object. References are resolved later, when all objects exist.
class SceneReader::Reader : public FieldReader {
 public:
  Reader(SceneReader& scene, Object& object, const Layer& layer)
      : FieldReader(layer.origin->file), scene_(scene), object_(object), origin_(layer.origin) {}

  void Refer(const Reference& reference, const std::string& path) override {
    scene_.questions_.push_back({reference, path, place(), origin_, &object_});
  }

 private:
  SceneReader& scene_;
  Object& object_;
  std::shared_ptr<Origin> origin_;
};

SceneReader::SceneReader(std::string name) : scene_(std::make_unique<Scene>(std::move(name))) {}

SceneReader::~SceneReader() = default;

// The parsed file; nullptr, with an error in the log, if it can't be read.
const Json* SceneReader::File(const std::string& name, const std::string& asker) {
  auto known = files_.find(name);
  if (known != files_.end()) return known->second.get();
  auto& file = files_[name];
  auto text = Content::Read(name);
  if (!text) {
    Log::Error(asker, ": there is no ", name);
    return nullptr;
  }
  try {
    Json parsed = ParseJson(*text);
    if (!parsed.is_object()) throw std::runtime_error("expected named values");
    file = std::make_unique<Json>(std::move(parsed));
  } catch (const std::exception& mistake) {
    Log::Error(name, ": ", mistake.what());
  }
  return file.get();
}

bool SceneReader::Build(int objects) {
  if (!std::exchange(started_, true)) Start();
  for (; objects > 0 && !planned_.empty(); --objects) {
    Planned next = std::move(planned_.front());
    planned_.pop_front();
    std::string file = next.layers.front().origin->file;
    try {
      BuildObject(std::move(next));
    } catch (const std::exception& mistake) {  // a value of a wrong type
      Log::Error(file, ": ", mistake.what());
    }
  }
  if (!planned_.empty()) return true;
  if (scene_ && !std::exchange(finished_, true)) Finish();
  return false;
}

void SceneReader::Start() {
  std::string name = Concat("scenes/", scene_->name, ".json");
  const Json* file = File(name, "loading a scene");
  auto listed = file ? file->find("objects") : Json::const_iterator();
  if (file && (listed == file->end() || !listed->is_array())) {
    Log::Error(name, ": expected a list of \"objects\"");
    file = nullptr;
  }
  if (!file) {
    scene_ = nullptr;
    return;
  }
  auto origin = std::make_shared<Origin>(name);
  for (const Json& object : *listed) {
    total_ += CountObjects(object);
    planned_.push_back({{{&object, origin}}, {}, nullptr});
  }
}

void SceneReader::Finish() {
  for (const Question& question : std::exchange(questions_, {})) Resolve(question);
  for (Object* object : scene_->objects()) {
    object->EachBelow([](const Object& below) {
      for (Component* component : below.components())
        Guard(*component, [&] { component->OnFieldsWritten(); });
    });
  }
}

float SceneReader::progress() const {
  if (planned_.empty()) return started_ ? 1 : 0;
  return static_cast<float>(built_) / static_cast<float>(total_);
}

// Inserts the object files named by "place" as layers below the values written beside "place".
void SceneReader::Unfold(Planned& planned) {
  for (;;) {
    const Layer lowest = planned.layers.front();
    auto place = lowest.stored->find("place");
    if (place == lowest.stored->end()) return;
    if (!place->is_string())
      return Log::Error(lowest.origin->file, ": \"place\" must be the name of an object file");
    std::string name = Concat("objects/", place->get<std::string>(), ".json");
    for (auto* from = lowest.origin.get(); from; from = from->placedBy.get()) {
      if (from->file == name) return Log::Error(lowest.origin->file, ": ", name, " contains itself");
    }
    const Json* file = File(name, lowest.origin->file);
    if (!file) return;
    total_ += CountObjects(*file) - 1;
    planned.layers.insert(planned.layers.begin(), {file, std::make_shared<Origin>(name, lowest.origin)});
  }
}

void SceneReader::BuildObject(Planned planned) {
  ++built_;
  for (const Layer& layer : planned.layers) {
    if (!layer.stored->is_object())
      return Log::Error(layer.origin->file, ": expected an object with named values");
  }
  Unfold(planned);

  std::string name;
  bool rect = false;
  for (const Layer& layer : planned.layers) {
    if (layer.stored->contains("name")) name = NameOf(*layer.stored);
    rect |= layer.stored->contains("rect");
  }
  auto* object = new Object(scene_.get(), name, rect ? ClassOf<RectTransform>() : ClassOf<Transform>());
  object->Hang(planned.parent, -1);
  for (size_t i = 0; i + 1 < planned.layers.size(); ++i) {
    auto& origin = *planned.layers[i].origin;
    if (!origin.top && origin.file.starts_with("objects/")) origin.top = object;
  }
  ReadObject(*object, planned);
  PlanChildren(*object, planned);
}

void SceneReader::ReadObject(Object& object, const Planned& planned) {
  // Each field is read once, from the topmost layer that has it. Lower layers are ignored for that field.
  struct Part {
    std::string name;
    const Layer* layer;  // the lowest that has it
    std::vector<std::pair<std::string, const Layer*>> fields;
  };
  std::vector<Part> parts;

  for (const Layer& layer : planned.layers) {
    Reader reader(*this, object, layer);
    FieldReader::Step inObject(reader, object.Path());
    for (auto& [key, value] : layer.stored->items()) {
      FieldReader::Step inKey(reader, key);
      if (key == "name") {
        if (!value.is_string()) reader.Error("expected a text");
      } else if (key == "place" || key == "children" || key == "changes") {
        continue;
      } else if (key == "active") {
        ValueTypeOf<bool>().Read(&object.activeSelf_, value, reader);
      } else if (key == "layer") {
        int layer = 0;
        ValueTypeOf<int>().Read(&layer, value, reader);
        if (layer < 0 || layer > 31) {
          reader.Error("a layer must be from 0 to 31");
        } else {
          object.layer = layer;
        }
      } else if (key == "rect") {
        ReadRect(*object.rect(), value, reader);
      } else if (auto* field = ClassOf<Transform>().fields.Find(key)) {
        field->type->Read(field->In(object.transform_->type().Record(object.transform_)), value, reader);
      } else if (!IsComponent(key)) {
        reader.Error("objects have no such value");
      } else if (!value.is_object()) {
        reader.Error("expected named fields");
      } else {
        auto part = std::ranges::find(parts, key, &Part::name);
        if (part == parts.end()) part = parts.insert(part, {key, &layer, {}});
        for (auto& [name, unused] : value.items()) {
          auto known = std::ranges::find(part->fields, name, [](auto& field) { return field.first; });
          if (known == part->fields.end()) {
            part->fields.emplace_back(name, &layer);
          } else {
            known->second = &layer;
          }
        }
      }
    }
  }

  for (const Part& part : parts) {
    const ClassType* type = FindClass(std::string_view(part.name).substr(0, part.name.find('#')));
    auto made = type ? type->Make() : nullptr;
    if (!dynamic_cast<Component*>(made.get())) {
      Log::Error(part.layer->origin->file, ": ", object.Path(), "/", part.name,
                 ": there is no such component");
      continue;
    }
    Component* component = object.Attach(std::move(made));
    for (auto& [name, layer] : part.fields) {
      Reader reader(*this, object, *layer);
      FieldReader::Step inObject(reader, object.Path()), inPart(reader, part.name), inField(reader, name);
      if (auto* field = type->fields.Find(name)) {
        field->type->Read(field->In(type->Record(component)), (*layer->stored)[part.name][name], reader);
      } else {
        reader.Error("there is no such field");
      }
    }
  }
}

void SceneReader::ReadRect(RectTransform& rect, const Json& stored, FieldReader& reader) {
  if (stored == "fill") {
    rect.anchorMin = {0, 0};
    rect.anchorMax = {1, 1};
    rect.offset = rect.size = {0, 0};
    return;
  }
  Json fields = stored;
  if (fields.is_object() && fields.contains("anchor")) {
    ValueTypeOf<Vector2>().Read(&rect.anchorMin, fields["anchor"], reader);
    rect.anchorMax = rect.anchorMin;
    fields.erase("anchor");
  }
  auto& type = rect.type();
  type.fields.Read(type.Record(&rect), fields, reader);
}

void SceneReader::PlanChildren(Object& object, const Planned& planned) {
  std::vector<Change> changes;
  for (const Layer& layer : planned.layers) {
    auto listed = layer.stored->find("changes");
    if (listed == layer.stored->end()) continue;
    if (!listed->is_object()) {
      Log::Error(layer.origin->file, ": ", object.Path(),
                 "/changes: expected changes, each by the path of the object that it changes");
      continue;
    }
    for (auto& [path, change] : listed->items()) {
      if (change.contains("place")) {
        Log::Error(layer.origin->file, ": ", object.Path(), "/", path,
                   ": a change can't place another object file");
      }
      changes.push_back({path, {&change, layer.origin}});
    }
  }
  // Changes made by outer objects come last, since they override those in this object's own files.
  changes.insert(changes.end(), planned.changes.begin(), planned.changes.end());

  std::vector<bool> used(changes.size());
  for (const Layer& layer : planned.layers) {
    auto children = layer.stored->find("children");
    if (children == layer.stored->end()) continue;
    if (!children->is_array()) {
      Log::Error(layer.origin->file, ": ", object.Path(), "/children: expected a list");
      continue;
    }
    for (const Json& child : *children) {
      Planned next{{{&child, layer.origin}}, {}, &object};
      std::string name = NameOf(child);
      for (size_t i = 0; i < changes.size(); ++i) {
        const Change& change = changes[i];
        if (change.path == name) {
          next.layers.push_back(change.layer);
        } else if (change.path.starts_with(name + "/")) {
          next.changes.push_back({change.path.substr(name.size() + 1), change.layer});
        } else {
          continue;
        }
        used[i] = true;
      }
      planned_.push_back(std::move(next));
    }
  }
  for (size_t i = 0; i < changes.size(); ++i) {
    if (used[i]) continue;
    Log::Error(changes[i].layer.origin->file, ": ", object.Path(), ": there is no ", changes[i].path,
               " to change");
  }
}

Object* SceneReader::Target(const Question& question) const {
  const std::string& path = question.path;
  Object* top = question.origin->top;
  if (path == ".") return question.object;
  if (path.starts_with("./")) return question.object->Find(std::string_view(path).substr(2));
  if (path == "/") return top;
  return top ? top->Find(path) : scene_->Find(path);
}

void SceneReader::Resolve(const Question& question) {
  Object* target = Target(question);
  if (!target) return Log::Error(question.place, ": there is no object \"", question.path, "\"");
  auto& [ref, set, type] = question.reference;
  if (set(ref, target)) return;
  for (Component* component : target->components()) {
    if (set(ref, component)) return;
  }
  Log::Error(question.place, ": \"", question.path, "\" has no ", type);
}

}  // namespace engine
