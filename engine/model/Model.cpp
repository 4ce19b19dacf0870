#include "engine/model/Model.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Device.h"

namespace engine {
namespace {

// Turns the shorter way. Between similar poses this is close enough to an even rotation.
Quaternion Between(const Quaternion& from, const Quaternion& to, float share) {
  return glm::normalize(from * (1 - share) + to * (glm::dot(from, to) < 0 ? -share : share));
}

Quaternion TurnOf(const Vector4& value) {
  return {value.w, value.x, value.y, value.z};
}

// Moves a value towards that of its track at the given time, by share.
void Lay(const Model::Track& track, float seconds, float share, Model::Stance& stance) {
  const auto next = std::ranges::upper_bound(track.times, seconds);
  const size_t after = std::min(static_cast<size_t>(next - track.times.begin()), track.times.size() - 1);
  const size_t before = next == track.times.begin() ? 0 : static_cast<size_t>(next - track.times.begin()) - 1;
  const float way = track.jumps ? 0 : InverseLerp(track.times[before], track.times[after], seconds);
  const Vector4 &from = track.values[before], &to = track.values[after];

  switch (track.what) {
    case Model::Track::What::Place:
      stance.place = Lerp(stance.place, Vector3(Lerp(from, to, way)), share);
      break;
    case Model::Track::What::Turn:
      stance.turn = Between(stance.turn, Between(TurnOf(from), TurnOf(to), way), share);
      break;
    case Model::Track::What::Size:
      stance.size = Lerp(stance.size, Vector3(Lerp(from, to, way)), share);
      break;
  }
}

}  // namespace

Matrix4 Model::Stance::ToParent() const {
  Matrix4 matrix = glm::mat4_cast(turn);
  for (int axis : {0, 1, 2}) matrix[axis] *= size[axis];
  matrix[3] = Vector4(place, 1);
  return matrix;
}

const DeviceObject& Model::Mesh::OnDevice(Device& device) const {
  if (!object_.Lives()) object_ = device.MakeSolid(solid);
  return object_;
}

const DeviceObject& Model::Mesh::ShapeOnDevice(Device& device, int uvIndex) const {
  if (uvIndex == 1 && !solid.otherUvs.empty()) {
    if (otherShape_.Lives()) return otherShape_;
    Solid other = solid;
    for (size_t i = 0; i < other.vertices.size(); ++i) other.vertices[i].uv = other.otherUvs[i];
    return otherShape_ = device.MakeShape(other);
  }
  if (!shape_.Lives()) shape_ = device.MakeShape(solid);
  return shape_;
}

int Model::FindNode(std::string_view name) const {
  auto found = std::ranges::find(nodes, name, &Node::name);
  return found == nodes.end() ? -1 : static_cast<int>(found - nodes.begin());
}

const Model::Move* Model::FindMove(std::string_view name) const {
  auto found = std::ranges::find(moves, name, &Move::name);
  return found == moves.end() ? nullptr : &*found;
}

Model::Pose Model::Rest() const {
  Pose pose;
  for (const Node& node : nodes) pose.push_back(node.rest);
  return pose;
}

void Model::Lay(const Move& move, float seconds, float share, Pose& pose) {
  for (const Track& track : move.tracks) {
    engine::Lay(track, seconds, share, pose[static_cast<size_t>(track.node)]);
  }
}

void Model::Blend(const Pose& to, float share, Pose& pose) {
  for (size_t i = 0; i < pose.size(); ++i) {
    pose[i] = {Lerp(pose[i].place, to[i].place, share), Between(pose[i].turn, to[i].turn, Clamp01(share)),
               Lerp(pose[i].size, to[i].size, share)};
  }
}

}  // namespace engine
