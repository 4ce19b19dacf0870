#include "game/rooms/scene/RoomFile.h"

#include <algorithm>
#include <map>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/core/QvUtil.h"

namespace {

using Triangle = GraphicsSceneConfig::Triangle;
using Variation = GraphicsSceneConfig::Variation;
using VisualObject = GraphicsSceneConfig::VisualObject;

// The most things in a room, looks of a thing, or corners of an outline: twice what any room has. The
// measures may be downloaded, and a megabyte of them could take a minute.
constexpr size_t mostParts = 100;

// The measures of a look, in pixels of the camera's picture, with y downward.
struct Measures {
  Vector4 place{0}, shadow{0}, light{0};  // left, top, width, height; 0 for a missing layer
  Vector2 pivot{0};
  std::vector<Vector2> outline, hit;

  FIELDS(place, shadow, light, pivot, outline, hit)
};

std::optional<Json> ReadJson(const std::string& file) {
  const auto text = Content::Read(file);
  if (!text) {
    Log::Error("There is no ", file);
    return {};
  }
  try {
    return ParseJson(*text);
  } catch (const std::exception& mistake) {
    Log::Error(file, ": ", mistake.what());
    return {};
  }
}

bool HasTooMany(const Json& parts) {
  return parts.is_structured() &&
         (parts.size() > mostParts || std::any_of(parts.begin(), parts.end(), HasTooMany));
}

// Whether all measures are within that distance. It limits the thread around the look, which has a stitch for
// each 58 pixels.
bool IsWithin(float pixels, const Measures& look) {
  const auto is = [&](const auto& measured) {
    for (int i = 0; i < measured.length(); ++i) {
      if (!(std::abs(measured[i]) <= pixels)) return false;
    }
    return true;
  };
  return is(look.place) && is(look.shadow) && is(look.light) && is(look.pivot) &&
         std::ranges::all_of(look.outline, is) && std::ranges::all_of(look.hit, is);
}

bool IsInside(Vector2 a, Vector2 b, Vector2 c, Vector2 at) {
  return Triangle{.p1 = a, .p2 = b, .p3 = c}.Contains(at);
}

// Triangulates a polygon by ear clipping.
std::vector<Triangle> CutIntoTriangles(std::vector<Vector2> corners, float z) {
  std::vector<Triangle> triangles;
  if (QvUtil::SignedArea(corners) > 0) std::ranges::reverse(corners);  // counterclockwise from here on
  while (corners.size() >= 3) {
    const size_t count = corners.size();
    size_t ear = 0;
    for (; ear < count; ++ear) {
      const Vector2 a = corners[(ear + count - 1) % count], b = corners[ear], c = corners[(ear + 1) % count];
      if ((b.x - a.x) * (c.y - b.y) - (b.y - a.y) * (c.x - b.x) <= 0) continue;
      if (std::ranges::none_of(corners, [&](Vector2 other) {
            return other != a && other != b && other != c && IsInside(a, b, c, other);
          }))
        break;
    }
    if (ear == count) break;  // what is left has no area
    triangles.push_back({.planeZSetup = {.dc = z},
                         .p1 = corners[(ear + count - 1) % count],
                         .p2 = corners[ear],
                         .p3 = corners[(ear + 1) % count]});
    corners.erase(corners.begin() + static_cast<std::ptrdiff_t>(ear));
  }
  return triangles;
}

// Converts places from the camera's picture to the room's, which shows more above and below, and has y
// upward.
class Place {
 public:
  Place(const std::string& room, float above) : folder_(Concat("rooms/", room, "/")), above_(above) {}

  Vector2 Point(Vector2 measured) const { return {measured.x, -(measured.y + above_)}; }
  std::vector<Vector2> Points(std::vector<Vector2> line) const {
    for (Vector2& point : line) point = Point(point);
    return line;
  }

  GraphicsSceneConfig::VisualSprite Layer(const std::string& name, const Vector4& place, int depth) const {
    GraphicsSceneConfig::VisualSprite layer;
    layer.spriteName = name;
    layer.sprite = Assets::Load<Sprite>(folder_ + name);
    if (!layer.sprite) Log::Error("There is no picture ", folder_, name);
    layer.left = static_cast<int>(place.x);
    layer.right = static_cast<int>(place.x + place.z);
    layer.bottom = static_cast<int>(place.y + above_);
    layer.top = static_cast<int>(place.y + place.w + above_);
    layer.depth = depth;
    return layer;
  }

 private:
  std::string folder_;
  float above_;
};

Variation LookOf(const Place& picture, const std::string& item, const std::string& name,
                 const Measures& measured, int depth) {
  Variation look;
  look.name = name;
  const std::string file = Concat(item, "_", name);
  if (measured.shadow.z > 0) {
    look.sprites.push_back(picture.Layer(file + "_shadow", measured.shadow, depth));
    look.sprites.back().isShadow = true;
  }
  look.sprites.push_back(picture.Layer(file, measured.place, depth + 1));
  if (measured.light.z > 0) {
    look.sprites.push_back(picture.Layer(file + "_light", measured.light, GraphicsSceneConfig::lightDepth));
    look.sprites.back().isShadow = look.sprites.back().isLight = true;
  }
  for (auto& layer : look.sprites) layer.pivotPosition = Vector3(picture.Point(measured.pivot), 0);
  look.outline = picture.Points(measured.outline);
  look.hitboxTriangles = CutIntoTriangles(picture.Points(measured.hit), static_cast<float>(-depth) / 1000);
  return look;
}

SceneObjectsDB::SceneObjectInfo InfoOf(const RoomFile::Item& item, int group) {
  SceneObjectsDB::SceneObjectInfo info;
  info.displayName = item.displayName;
  info.backwardDependencies = item.needs;
  info.price = item.price;
  info.autoSelect = item.autoSelect;
  info.invitation = item.invitation;
  info.toSayAfterOpen = item.says;
  info.groupIndex = group;
  info.isMarkersAbove = item.isMarkersAbove;
  info.thumbnailNamePrefix = item.thumbnailNamePrefix;
  info.iconSpriteName = item.iconSpriteName;
  info.animationSettingsName = item.animation;
  info.objectOverride = item.button;
  return info;
}

}  // namespace

std::optional<RoomFile> RoomFile::Read(const std::string& room) {
  const std::string file = Concat("rooms/", room, ".json");
  const auto stored = ReadJson(file);
  if (!stored) return {};
  RoomFile read;
  FieldReader reader(file);
  ValueTypeOf<RoomFile>().Read(&read, *stored, reader);
  if (reader.errors() > 0) return {};
  return read;
}

void RoomFile::Price::ReadStored(const Json& stored, FieldReader& reader) {
  if (stored.is_number()) return ValueTypeOf<int>().Read(&cost, stored, reader);
  ValueTypeOf<SingleCurrencyPrice>().Read(static_cast<SingleCurrencyPrice*>(this), stored, reader);
}

std::vector<RoomFile::Group> RoomFile::AllGroups() const {
  std::vector<Group> all = groups;
  all.push_back({.items = items});
  return all;
}

std::optional<GraphicsSceneConfig> RoomFile::Plan(const std::string& room) const {
  const std::string file = Concat("pictures/rooms/", room, "/room.json");
  const auto stored = ReadJson(file);
  if (!stored) return {};
  if (HasTooMany(*stored)) {
    Log::Error(file, ": no room has more than ", mostParts, " things, looks or corners in one place");
    return {};
  }

  const auto& margins = SceneObjectsDB::instance()->maxMargins;
  GraphicsSceneConfig plan;
  plan.width = margins.totalWidth;
  plan.height = margins.totalHeight;
  const auto farthest = static_cast<float>(std::max(plan.width, plan.height));
  FieldReader reader(file);
  try {
    const int height = stored->at("height").get<int>();
    const Place picture(room, static_cast<float>(plan.height - height) / 2);
    const Json& items = stored->at("items");
    int group = 0;
    for (const Group& sold : AllGroups()) {
      const int index = group < std::ssize(groups) ? group++ : -1;
      for (const Item& item : sold.items) {
        const auto entry = items.find(item.name);
        if (entry == items.end()) {
          Log::Error("rooms/", room, ".json: \"", item.name, "\" has no picture");
          continue;
        }
        const FieldReader::Step step(reader, item.name);
        VisualObject object;
        object.name = item.name;
        object.sceneObjectInfo = InfoOf(item, index);
        const int depth = entry->at("depth").get<int>();
        const Json& handle = entry->at("handle");
        object.iconHandlePosition = Vector3(picture.Point({handle.at(0), handle.at(1)}), 0);
        for (const auto& [name, measures] : entry->at("looks").items()) {
          Measures measured;
          ValueTypeOf<Measures>().Read(&measured, measures, reader);
          if (!IsWithin(farthest, measured)) {
            reader.Error(Concat(name, " lies far outside of the room"));
            continue;
          }
          Variation look = LookOf(picture, item.name, name, measured, 2 * depth);
          name == "old" ? void(object.defaultVariation = look) : object.variations.push_back(look);
        }
        plan.objects.push_back(std::move(object));
      }
    }
  } catch (const std::exception& mistake) {
    reader.Error(mistake.what());
  }
  if (reader.errors() > 0) return {};
  return plan;
}
