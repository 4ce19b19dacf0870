// Reads a scene from content/scenes/NAME.json, in slices. Its objects exist, and all references between them
// hold, before any of them comes to life.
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
// "place" starts from an object file in content/objects/. What stands beside it changes the placed object,
// and "changes" those below it by their path. A field that is given again is replaced as a whole.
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

  // Builds up to so many objects. True while there is more to do.
  bool Build(int objects);
  float progress() const;
  bool failed() const { return !scene_; }  // there is no such scene, or its file can't be read

  // The finished scene; none when there is no such scene.
  std::unique_ptr<Scene> Take() { return std::move(scene_); }

 private:
  // The file that a value stands in, and the object that its references start from.
  struct Origin {
    std::string file;
    std::shared_ptr<Origin> placedBy;  // none for a scene file
    Object* top = nullptr;             // none in a scene file: references start from the scene
  };

  // One description of an object. Several lie on top of each other where a placed object is changed.
  struct Layer {
    const Json* stored;
    std::shared_ptr<Origin> origin;
  };

  struct Change {
    std::string path;  // from the object whose children are looked at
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
    Object* object;  // whose field it is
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
