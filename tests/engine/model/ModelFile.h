// Writes small models for tests, as a file in memory.
#pragma once

#include <cstring>
#include <string>
#include <vector>

#include "engine/base/Content.h"
#include "engine/base/Json.h"

namespace engine {

class ModelFile {
 public:
  Json json = {{"asset", {{"version", "2.0"}}}, {"scene", 0}, {"scenes", {{{"nodes", {0}}}}}};
  std::string data;

  // An accessor for these numbers.
  template <class T>
  int Add(const std::vector<T>& numbers, const char* type, int width) {
    constexpr int kind = std::is_same_v<T, float> ? 5126 : std::is_same_v<T, uint16_t> ? 5123 : 5121;
    json["bufferViews"].push_back(
        {{"buffer", 0}, {"byteOffset", data.size()}, {"byteLength", numbers.size() * sizeof(T)}});
    json["accessors"].push_back({{"bufferView", json["bufferViews"].size() - 1},
                                 {"componentType", kind},
                                 {"count", numbers.size() / static_cast<size_t>(width)},
                                 {"type", type}});
    data.append(reinterpret_cast<const char*>(numbers.data()), numbers.size() * sizeof(T));
    data.resize((data.size() + 3) / 4 * 4);
    return static_cast<int>(json["accessors"].size()) - 1;
  }

  std::string Text() const {
    Json whole = json;
    if (!whole.contains("buffers")) whole["buffers"] = {{{"byteLength", data.size()}}};
    std::string text = whole.dump();
    text.resize((text.size() + 3) / 4 * 4, ' ');
    std::string file = "glTF";
    const auto number = [&](size_t value) {
      const auto whole = static_cast<uint32_t>(value);
      file.append(reinterpret_cast<const char*>(&whole), sizeof whole);
    };
    number(2);
    number(28 + text.size() + data.size());
    number(text.size());
    file += "JSON" + text;
    number(data.size());
    return file + std::string("BIN\0", 4) + data;
  }

  void Save(const std::string& name) const { Content::AddFile("models/" + name + ".glb", Text()); }
};

// A flag on a pole. The flag's node is a child of the pole's. The flag is a triangle of one square metre,
// whose corners follow both nodes. "Turn" turns the flag by 90 degrees about y within a second, "Rise" lifts
// the pole by 2 metres.
inline ModelFile Flag() {
  ModelFile file;
  const int places = file.Add<float>({0, 0, 0, 2, 0, 0, 0, 1, 0}, "VEC3", 3);
  const int normals = file.Add<float>({0, 0, 1, 0, 0, 1, 0, 0, 1}, "VEC3", 3);
  const int joints = file.Add<uint8_t>({0, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0}, "VEC4", 4);
  const int weights = file.Add<float>({1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0}, "VEC4", 4);
  const int corners = file.Add<uint16_t>({0, 1, 2}, "SCALAR", 1);
  const int times = file.Add<float>({0, 1}, "SCALAR", 1);
  // The second rotation is written with all signs reversed. That is the same rotation, and it must still be
  // reached by the short way.
  const int turns = file.Add<float>({0, 0, 0, 1, 0, -0.70710678f, 0, -0.70710678f}, "VEC4", 4);
  const int lifts = file.Add<float>({0, 0, 0, 0, 2, 0}, "VEC3", 3);
  file.json["nodes"] = {{{"name", "shown"}, {"mesh", 0}, {"skin", 0}},
                        {{"name", "flag"}, {"translation", {1, 0, 0}}, {"extras", {{"offset", {0, 1, 0}}}}},
                        {{"name", "pole"}, {"children", {1}}}};
  file.json["scenes"][0]["nodes"] = {0, 2};
  file.json["skins"] = {{{"joints", {2, 1}}}};
  file.json["meshes"] = {
      {{"primitives",
        {{{"attributes",
           {{"POSITION", places}, {"NORMAL", normals}, {"JOINTS_0", joints}, {"WEIGHTS_0", weights}}},
          {"indices", corners}}}}}};
  const auto move = [&](const char* name, int node, const char* path, int values) {
    return Json{{"name", name},
                {"channels", {{{"sampler", 0}, {"target", {{"node", node}, {"path", path}}}}}},
                {"samplers", {{{"input", times}, {"output", values}}}}};
  };
  file.json["animations"] = {move("Turn", 1, "rotation", turns), move("Rise", 2, "translation", lifts)};
  file.json["animations"][1]["extras"] = {{"speed", 0.5}, {"leap", {0.25, 0.75}}};
  return file;
}

// A square metre that faces +z around its node's place. Its material glows by itself.
inline ModelFile Tile(const Json& look = Json::object()) {
  ModelFile file;
  const int places =
      file.Add<float>({-0.5f, -0.5f, 0, 0.5f, -0.5f, 0, 0.5f, 0.5f, 0, -0.5f, 0.5f, 0}, "VEC3", 3);
  const int uvs = file.Add<float>({0, 1, 1, 1, 1, 0, 0, 0}, "VEC2", 2);
  const int corners = file.Add<uint16_t>({0, 1, 2, 0, 2, 3}, "SCALAR", 1);
  file.json["materials"] = {{{"name", "plain"}, {"extras", {{"shine", -1}, {"light", "#FFFFFF"}}}}};
  file.json["materials"][0].update(look);
  file.json["meshes"] = {{{"primitives",
                           {{{"attributes", {{"POSITION", places}, {"TEXCOORD_0", uvs}}},
                             {"indices", corners},
                             {"material", 0}}}}}};
  file.json["nodes"] = {{{"name", "tile"}, {"mesh", 0}}};
  return file;
}

}  // namespace engine
