#include "engine/model/Figure.h"

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

namespace engine {

float Figure::Playing::Seconds() const {
  if (!move || move->duration <= 0) return 0;
  return repeats ? std::fmod(time, move->duration) : std::min(time, move->duration);
}

void Figure::Show(Model* shown) {
  model = shown;
  now_ = over_ = {};
  turns_.clear();
  overShare_ = 0;
  since_ = blending;
  if (model) now_.move = model->FindMove(start);
  Changed();
}

void Figure::Play(const std::string& move, bool repeats) {
  if (!model) return;
  const Model::Move* next = model->FindMove(move);
  if (next == now_.move && repeats && now_.repeats) return;
  before_ = BodyPose();
  since_ = 0;
  now_ = {next, 0, repeats};
  Changed();
}

void Figure::PlayOver(const std::string& move) {
  const Model::Move* next = model ? model->FindMove(move) : nullptr;
  overEnds_ = !next;
  if (next && next != over_.move) over_ = {next};
}

void Figure::Turn(std::string_view node, const Quaternion& turn) {
  const int place = model ? model->FindNode(node) : -1;
  if (place < 0) return;
  turns_.resize(model->nodes.size(), Quaternion(1, 0, 0, 0));
  if (std::exchange(turns_[static_cast<size_t>(place)], turn) != turn) Changed();
}

Matrix4 Figure::ToWorld(std::string_view node) const {
  const int place = model ? model->FindNode(node) : -1;
  const Matrix4& own = transform().LocalToWorld();
  return place < 0 ? own : own * Nodes()[static_cast<size_t>(place)];
}

void Figure::OnAnimate() {
  const float passed = Clock::FrameTime();
  if (passed <= 0) return;
  const float wanted = over_.move && !overEnds_ ? 1 : 0, step = blending > 0 ? passed / blending : 1;
  if (now_.Moves() || since_ < blending || over_.Moves() || overShare_ != wanted) Changed();

  now_.time += passed;
  since_ += passed;
  over_.time += passed;
  overShare_ = std::clamp(wanted, overShare_ - step, overShare_ + step);
  if (overShare_ == 0 && overEnds_) over_ = {};
}

Model::Pose Figure::BodyPose() const {
  Model::Pose pose = model->Rest();
  if (now_.move) Model::Lay(*now_.move, now_.Seconds(), 1, pose);
  if (since_ >= blending || before_.size() != pose.size()) return pose;
  const float share = since_ / blending;
  Model::Pose blended = before_;
  Model::Blend(pose, share * share * (3 - 2 * share), blended);
  return blended;
}

const std::vector<Matrix4>& Figure::Nodes() const {
  if (!std::exchange(outOfDate_, false)) return nodes_;
  nodes_.clear();
  if (!model) return nodes_;
  Model::Pose pose = BodyPose();
  if (over_.move) Model::Lay(*over_.move, over_.Seconds(), overShare_, pose);
  for (size_t i = 0; i < pose.size(); ++i) {
    if (!turns_.empty()) pose[i].turn = pose[i].turn * turns_[i];
    const int parent = model->nodes[i].parent;
    const Matrix4 toParent = pose[i].ToParent();
    nodes_.push_back(parent < 0 ? toParent : nodes_[static_cast<size_t>(parent)] * toParent);
  }
  return nodes_;
}

void Figure::Changed() {
  outOfDate_ = true;
  ++version_;
}

}  // namespace engine
