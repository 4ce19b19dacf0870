// A model that stands in the world, one of its units a metre, and moves. A ModelPicture shows it; without one
// it moves as well, and its nodes stand where they would be seen.
//
// Its pose is made in four steps, whenever somebody asks for it: the move it is in, blended over from how it
// stood when that began; a move laid over it, which speaks for its own nodes alone; what each node is turned
// beyond that; and from there, where each node stands.
#pragma once

#include "engine/model/Model.h"
#include "engine/scene/Component.h"

namespace engine {

class Figure : public Component {
 public:
  Ref<Model> model;       // changed by Show()
  std::string start;      // the move that it is in when it appears; none: it rests
  float blending = 0.2f;  // seconds from one move to the next

  void Show(Model* shown);  // from the start

  // From the beginning, unless it is in that move already. One that does not repeat stays as it ends. A name
  // that there is not makes it rest.
  void Play(const std::string& move, bool repeats = true);

  // The same over whatever else it does, until it is "".
  void PlayOver(const std::string& move);

  const Model::Move* move() const { return now_.move; }
  float moveTime() const { return now_.time; }  // since it began, however often it was repeated

  // A node, by its name, is turned so far beyond its pose, from now on: about its own axes.
  void Turn(std::string_view node, const Quaternion& turn);

  // From the node's own space to the world; the figure's own where there is no such node.
  Matrix4 ToWorld(std::string_view node) const;

  // Where all nodes stand, in the figure's space.
  const std::vector<Matrix4>& Nodes() const;

  // Grows whenever it looks different.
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
  Model::Pose before_;   // how it stood when the move began
  float since_ = 0;      // then
  float overShare_ = 0;  // how much of the move over it is seen
  bool overEnds_ = false;
  std::vector<Quaternion> turns_;  // none: nobody asked for any

  mutable std::vector<Matrix4> nodes_;
  mutable bool outOfDate_ = true;
  uint32_t version_ = 1;

  Model::Pose BodyPose() const;
  void Changed();
};

}  // namespace engine
