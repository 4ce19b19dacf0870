// A model in the world that can move; one of its units is a metre. A ModelPicture shows it. Its moves and the
// places of its nodes don't depend on being shown.
//
// Its pose is computed on demand, in four steps: the current move, blended with the pose in which it began; a
// second move over that, which changes only its own nodes; the additional turn of each node; and from these,
// the place of each node.
#pragma once

#include "engine/model/Model.h"
#include "engine/scene/Component.h"

namespace engine {

class Figure : public Component {
 public:
  Ref<Model> model;       // change it through Show()
  std::string start;      // the move with which it appears; "": the rest pose
  float blending = 0.2f;  // seconds from one move to the next

  void Show(Model* shown);  // with the start move

  // Plays a move from its beginning, unless the same move is repeating already. A move that does not repeat
  // stays in its last pose. An unknown name leads to the rest pose.
  void Play(const std::string& move, bool repeats = true);

  // Plays a second move over whatever else the figure does. An empty name ends it.
  void PlayOver(const std::string& move);

  const Model::Move* move() const { return now_.move; }
  float moveTime() const { return now_.time; }  // since it began, including repeats

  // From now on turns a node in addition to its pose, about its own axes.
  void Turn(std::string_view node, const Quaternion& turn);

  // From the node's space to the world; from the figure's own space if there is no such node.
  Matrix4 ToWorld(std::string_view node) const;

  // The matrices of all nodes, to the figure's space.
  const std::vector<Matrix4>& Nodes() const;

  // Increases whenever the figure looks different.
  uint32_t version() const { return version_; }

  void OnEnabled() override { Show(model); }
  void OnAnimate() override;

  FIELDS(model, start, blending)

 private:
  struct Playing {
    const Model::Move* move = nullptr;
    float time = 0;
    bool repeats = true;

    float Seconds() const;  // into the move
    bool Moves() const { return move && move->duration > 0 && (repeats || time < move->duration); }
  };

  Playing now_, over_;
  Model::Pose before_;   // the pose in which the move began
  float since_ = 0;      // seconds since then
  float overShare_ = 0;  // how far the second move is blended in, 0 to 1
  bool overEnds_ = false;
  std::vector<Quaternion> turns_;  // by node; empty if nothing was turned

  mutable std::vector<Matrix4> nodes_;
  mutable bool outOfDate_ = true;
  uint32_t version_ = 1;

  Model::Pose BodyPose() const;
  void Changed();
};

}  // namespace engine
