// Reads a scene from content/scenes/NAME.json, some objects at a time. All objects exist, and all references
// between them are resolved, before any object comes to life.
//
//   {"objects": [
//     {"name": "Home", "rect": "fill", "Image": {"sprite": "title/home"}, "children": [
//       {"place": "ui/Button", "name": "Play", "rect": {"offset": [0, -300]},
//        "Button": {"onClick": "Home: OnPlay"}, "changes": {"Label": {"Label": {"text": "Play"}}}}
//     ]}
//   ]}
//
// Names in small letters belong to the object: name, active, layer, position, rotation, scale, rect,
// children. The others are its components, in order, with their fields; a second one of the same class is
// written "Image#2". "rect" makes it a rectangle of the interface: "fill" for all of its parent, or the
// fields of RectTransform, with "anchor" for both anchors at once.
//
// "place" creates the object from a file in content/objects/. The values beside it change the placed object,
// and "changes" those below it, by path. A field that is given again is replaced as a whole.
//
// References are paths: "Home/Play" from the outermost objects of the file; "." is the object itself and
// "./Icon" one below it; "/" is the outermost object of an object file.
#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>

#include "engine/scene/Scene.h"

namespace engine {

class SceneReader {
 public:
  explicit SceneReader(std::string name);
  ~SceneReader();

  // Builds up to the given number of objects. True while there is more to do.
  bool Build(int objects);
  float progress() const;
  bool failed() const { return !scene_; }  // the scene doesn't exist, or its file can't be read

  // The finished scene; nullptr if reading failed.
  std::unique_ptr<Scene> Take() { return std::move(scene_); }

 private:
  // The file that contains a value, and the object at which the file's references start.
  struct Origin {
    std::string file;
    std::shared_ptr<Origin> placedBy;  // nullptr for a scene file
    Object* top = nullptr;             // nullptr in a scene file, whose references start at the scene
  };

  // One description of an object. Where a placed object is changed, several layers apply, one over the other.
  struct Layer {
    const Json* stored;
    std::shared_ptr<Origin> origin;
  };

  struct Change {
    std::string path;  // relative to the object whose children are being made
    Layer layer;
  };

  struct Planned {
    std::vector<Layer> layers;  // the lowest first
    std::vector<Change> changes;
    Object* parent;
  };

  struct Question {
    FieldReader::Reference reference;
    std::string path, place;
    std::shared_ptr<Origin> origin;
    Object* object;  // the object with the field
  };

  class Reader;

  std::unique_ptr<Scene> scene_;
  std::map<std::string, std::unique_ptr<Json>> files_;
  std::deque<Planned> planned_;
  std::vector<Question> questions_;
  int built_ = 0, total_ = 0;  // objects; the total grows with those that are placed
  bool started_ = false, finished_ = false;

  void Start();
  void Finish();
  const Json* File(const std::string& name, const std::string& asker);
  void Unfold(Planned& planned);
  void BuildObject(Planned planned);
  void ReadObject(Object& object, const Planned& planned);
  static void ReadRect(RectTransform& rect, const Json& stored, FieldReader& reader);
  void PlanChildren(Object& object, const Planned& planned);
  void Resolve(const Question& question);
  Object* Target(const Question& question) const;
};

}  // namespace engine
