#include "game/rooms/character/RoomPlaces.h"

#include <algorithm>
#include <queue>

#include "game/rooms/character/RoomSpace.h"

namespace {

constexpr float step = 0.1f;      // metres, from cell to cell
constexpr float body = 0.15f;     // distance from things; with 0.2 a room's floor would be cut in two
constexpr float tail = 0.27f;     // the same for places to stay at, if possible: arms and tail are wide
constexpr float tight = 0.17f;    // a place that lacks this much space counts as a metre farther away
constexpr float fromWall = 0.3f;  // a head is wider than a body, and walls reach up to it
constexpr float fromEdge = 0.2f;
constexpr float apart = 0.6f;  // distance between two people
constexpr float ofHead = 30;   // degrees at most between the body and the thing; the head turns the rest
constexpr float smallestFloor = 1, largestFloor = 20;

using Outline = std::vector<Vector2>;  // convex, on the floor

Outline Read(const Json& ground) {
  Outline outline;
  for (const Json& corner : ground) {
    outline.emplace_back(-corner.at(0).get<float>(), -corner.at(1).get<float>());
  }
  return outline;
}

// 0 inside the outline.
float DistanceTo(const Outline& outline, Vector2 place) {
  bool inside = false;
  float distance = INFINITY;
  for (size_t i = 0; i < outline.size(); ++i) {
    const Vector2 a = outline[i], along = outline[(i + 1) % outline.size()] - a, to = place - a;
    const float share = std::clamp(glm::dot(to, along) / glm::dot(along, along), 0.0f, 1.0f);
    distance = std::min(distance, glm::distance(to, along * share));
    if ((to.y < 0) != (to.y < along.y) && to.x < along.x * to.y / along.y) inside = !inside;
  }
  return inside ? 0 : distance;
}

float TurnTowards(Vector3 from, Vector3 to) {
  return glm::degrees(std::atan2(to.x - from.x, to.z - from.z));
}

// Turns the body partly towards the viewer, so that more of the face is seen. The head turns the rest of the
// way to the thing.
float HalfTowards(Vector3 from, Vector3 thing, Vector3 viewer) {
  const float turn = TurnTowards(from, thing);
  return turn + std::clamp(std::remainder(TurnTowards(from, viewer) - turn, 360.0f), -ofHead, ofHead);
}

// The middle of the thing's boxes. A thing without boxes is all around, so she looks at the viewer.
Vector3 ToLookAt(const Json& item, Vector3 viewer) {
  Vector3 sum{0};
  float corners = 0;
  for (const Json& box : item.at("boxes")) {
    for (const Json& corner : box) {
      sum += RoomSpace::Place(corner);
      ++corners;
    }
  }
  return corners > 0 ? sum / corners : viewer;
}

}  // namespace

RoomPlaces::RoomPlaces(const Json& measures) {
  const auto floor = measures.at("floor").get<float>();
  if (!(floor >= smallestFloor && floor <= largestFloor))
    throw std::runtime_error("the floor has an impossible size");
  side_ = static_cast<int>(floor / step) + 1;
  std::vector<Outline> outlines;
  for (const Json& item : measures.at("items")) outlines.push_back(Read(item.at("ground")));
  free_.resize(static_cast<size_t>(side_ * side_));
  std::vector<float> detours(free_.size());
  for (size_t cell = 0; cell < free_.size(); ++cell) {
    const Vector3 place = PlaceOf(cell);
    float clearance = INFINITY;
    for (const Outline& outline : outlines)
      clearance = std::min(clearance, DistanceTo(outline, {place.x, place.z}));
    free_[cell] = std::min(-place.x, place.z) >= fromWall &&
                  std::max(-place.x, place.z) <= floor - fromEdge && clearance >= body;
    detours[cell] = std::pow(std::max(tail - clearance, 0.0f) / tight, 2.0f);
  }
  KeepLargestArea();

  const Vector3 viewer = RoomSpace::PlaceOf(measures.at("camera").at("matrix"));
  for (const auto& [name, item] : measures.at("items").items()) {
    Thing& thing = things_.emplace_back();
    thing.name = name;
    const Json& stand = item.at("stand");
    thing.before.place =
        PlaceOf(NearestFree({-stand.at(0).get<float>(), 0, -stand.at(1).get<float>()}, detours));
    thing.before.turn = HalfTowards(thing.before.place, ToLookAt(item, viewer), viewer);
    if (!item.contains("seat")) continue;
    for (const auto& [look, seat] : item["seat"].items())
      thing.seats[look] = {RoomSpace::Place(seat), RoomSpace::Turn(seat.at(3).get<float>()).y};
  }
}

const RoomPlaces::Thing* RoomPlaces::Find(std::string_view name) const {
  const auto found = std::ranges::find(things_, name, &Thing::name);
  return found == things_.end() ? nullptr : &*found;
}

// Finds the shortest way from cell to cell. If nothing is in between, a cell is reached from the last corner,
// not from its neighbour.
std::vector<Vector3> RoomPlaces::Way(Vector3 from, Vector3 to) const {
  from.y = to.y = 0;
  const size_t start = NearestFree(from), goal = NearestFree(to);
  std::vector<float> distance(free_.size(), INFINITY);
  std::vector<size_t> corner(free_.size(), start);
  std::priority_queue<std::pair<float, size_t>> next;  // distances are negative: the nearest first
  distance[start] = 0;
  next.emplace(0, start);
  while (!next.empty()) {
    const auto [far, cell] = next.top();
    next.pop();
    if (cell == goal) break;
    if (-far > distance[cell]) continue;
    for (size_t neighbour : Neighbours(cell)) {
      const Vector3 place = PlaceOf(neighbour);
      const size_t last = IsOpen(PlaceOf(corner[cell]), place) ? corner[cell] : cell;
      const float whole = distance[last] + glm::distance(PlaceOf(last), place);
      if (whole >= distance[neighbour]) continue;
      distance[neighbour] = whole;
      corner[neighbour] = last;
      next.emplace(-whole, neighbour);
    }
  }

  std::vector<Vector3> way{IsFree(to) ? to : PlaceOf(goal)};
  for (size_t cell = goal; cell != start; cell = corner[cell]) way.push_back(PlaceOf(cell));
  way.push_back(PlaceOf(start));
  way.push_back(from);
  std::ranges::reverse(way);
  std::vector<Vector3> legs{from};  // both ends are between cells, so a corner beside them may be needless
  for (size_t i = 1; i < way.size(); ++i) {
    const bool isNeeded = i + 1 == way.size() || !IsOpen(legs.back(), way[i + 1]);
    if (isNeeded && glm::distance(legs.back(), way[i]) > step / 10) legs.push_back(way[i]);
  }
  return legs;
}

std::vector<Vector3> RoomPlaces::Way(Vector3 from, Vector3 to, const std::vector<Vector3>& people) const {
  if (people.empty()) return Way(from, to);
  const auto isTaken = [&](Vector3 place) {
    return std::ranges::any_of(people, [&](Vector3 person) {
      return glm::distance(Vector2(person.x, person.z), Vector2(place.x, place.z)) < apart;
    });
  };
  RoomPlaces left = *this;
  for (size_t cell = 0; cell < free_.size(); ++cell)
    left.free_[cell] = free_[cell] && !isTaken(PlaceOf(cell));
  left.KeepLargestArea();
  const auto round = left.Way(from, to);
  const float most = isTaken(to) ? 2 * apart : step;
  return glm::distance(round.back(), Vector3(to.x, 0, to.z)) < most ? round : Way(from, to);
}

Vector3 RoomPlaces::PlaceOf(size_t cell) const {
  const auto side = static_cast<size_t>(side_);
  return {-step * static_cast<float>(cell % side), 0, step * static_cast<float>(cell / side)};
}

std::vector<size_t> RoomPlaces::Neighbours(size_t cell) const {
  std::vector<size_t> neighbours;
  for (float x : {-step, 0.0f, step}) {
    for (float z : {-step, 0.0f, step}) {
      const Vector3 place = PlaceOf(cell) + Vector3(x, 0, z);
      if ((x != 0 || z != 0) && IsFree(place)) neighbours.push_back(*CellAt(place));
    }
  }
  return neighbours;
}

size_t RoomPlaces::NearestFree(Vector3 place, const std::vector<float>& detours) const {
  size_t nearest = 0;
  float least = INFINITY;
  for (size_t cell = 0; cell < free_.size(); ++cell) {
    const float distance = glm::distance(PlaceOf(cell), place) + (detours.empty() ? 0 : detours[cell]);
    if (free_[cell] && distance < least) std::tie(nearest, least) = std::pair(cell, distance);
  }
  return nearest;
}

std::optional<size_t> RoomPlaces::CellAt(Vector3 place) const {
  const auto column = std::lround(-place.x / step), row = std::lround(place.z / step);
  if (std::min(column, row) < 0 || std::max(column, row) >= side_) return {};
  return static_cast<size_t>(row * side_ + column);
}

bool RoomPlaces::IsFree(Vector3 place) const {
  const std::optional<size_t> cell = CellAt(place);
  return cell && free_[*cell];
}

bool RoomPlaces::IsOpen(Vector3 from, Vector3 to) const {
  const float steps = std::ceil(glm::distance(from, to) / step * 2);
  for (float i = 0; i <= steps; ++i) {
    if (!IsFree(glm::mix(from, to, i / std::max(steps, 1.0f)))) return false;
  }
  return true;
}

// Gaps between things that can't be reached don't count as free.
void RoomPlaces::KeepLargestArea() {
  std::vector<bool> seen(free_.size());
  std::vector<size_t> largest;
  for (size_t first = 0; first < free_.size(); ++first) {
    if (!free_[first] || seen[first]) continue;
    std::vector<size_t> area{first};
    seen[first] = true;
    for (size_t i = 0; i < area.size(); ++i) {
      for (size_t cell : Neighbours(area[i])) {
        if (!seen[cell]) area.push_back(cell);
        seen[cell] = true;
      }
    }
    if (area.size() > largest.size()) largest = area;
  }
  free_.assign(free_.size(), false);
  for (size_t cell : largest) free_[cell] = true;
}
