// Reads a model from its file:
//
//   1. The library parses the file. It is kept from opening other files that this one names.
//   2. Every index is looked up by functions that throw if there is no such entry.
//   3. Places are mirrored, and nodes are sorted so that each comes after its parent.
#include <tiny_gltf.h>

#include <algorithm>
#include <atomic>
#include <cstring>
#include <limits>
#include <map>
#include <span>

#include "engine/base/Beside.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Device.h"
#include "engine/model/Model.h"

namespace engine {
namespace {

constexpr size_t mostInAll = 64 << 20;  // numbers and pixels: a file can refer to the same data repeatedly

[[noreturn]] void Refuse(const std::string& why) {
  throw std::runtime_error(why);
}

template <class T>
const T& At(const std::vector<T>& list, int place, const char* what) {
  if (place < 0 || static_cast<size_t>(place) >= list.size())
    Refuse(Concat("there is no ", what, " ", place));
  return list[static_cast<size_t>(place)];
}

class Reader {
 public:
  Reader(const tinygltf::Model& file, const std::string& name, Model& model)
      : file_(file), notes_(name), model_(model) {}

  void Read() {
    for (auto& material : file_.materials) ReadLook(material);
    if (model_.looks.empty()) ReadLook({});
    for (auto& mesh : file_.meshes) ReadMesh(mesh);
    ReadNodes();
    for (auto& skin : file_.skins) ReadSkin(skin);
    for (auto& node : model_.nodes) CheckHanging(node);
    for (Model::Mesh& mesh : model_.meshes) Surround(mesh);
    for (auto& move : file_.animations) ReadMove(move);
  }

 private:
  const tinygltf::Model& file_;
  FieldReader notes_;  // reports mistakes in the file's notes
  Model& model_;
  std::vector<int> nodes_;  // the index here, for each node of the file
  mutable size_t readInAll_ = 0;

  void Count(size_t read) const {
    readInAll_ += read;
    if (readInAll_ > mostInAll) Refuse("it contains too much data");
  }

  // The numbers of an accessor, with width numbers per element. Normalised integers become fractions.
  struct Numbers {
    size_t width = 1;
    std::vector<float> all;

    size_t count() const { return all.size() / width; }
    const float* operator[](size_t element) const { return &all[element * width]; }
    Vector3 At3(size_t element) const {
      return {(*this)[element][0], (*this)[element][1], (*this)[element][2]};
    }
  };

  std::span<const unsigned char> Bytes(int view) const {
    const tinygltf::BufferView& part = At(file_.bufferViews, view, "buffer view");
    const auto& data = At(file_.buffers, part.buffer, "buffer").data;
    if (part.byteOffset > data.size() || part.byteLength > data.size() - part.byteOffset) {
      Refuse(Concat("buffer view ", view, " reaches beyond its buffer"));
    }
    return std::span(data).subspan(part.byteOffset, part.byteLength);
  }

  Numbers Get(int accessor) const {
    const tinygltf::Accessor& list = At(file_.accessors, accessor, "accessor");
    const auto bytes = Bytes(list.bufferView);
    const int width = tinygltf::GetNumComponentsInType(static_cast<uint32_t>(list.type));
    const int size = tinygltf::GetComponentSizeInBytes(static_cast<uint32_t>(list.componentType));
    const int stride = list.ByteStride(file_.bufferViews[static_cast<size_t>(list.bufferView)]);
    if (width <= 0 || size <= 0 || stride < width * size || list.sparse.isSparse) {
      Refuse(Concat("accessor ", accessor, " has a type that isn't supported"));
    }
    const auto step = static_cast<size_t>(stride), last = static_cast<size_t>(width * size);
    const bool fits =
        list.count == 0 || (list.byteOffset <= bytes.size() && last <= bytes.size() - list.byteOffset &&
                            list.count - 1 <= (bytes.size() - list.byteOffset - last) / step);
    if (!fits) Refuse(Concat("accessor ", accessor, " reaches beyond its buffer view"));

    Numbers numbers{static_cast<size_t>(width), {}};
    Count(std::min(list.count, mostInAll + 1) * numbers.width);
    numbers.all.reserve(list.count * numbers.width);
    for (size_t i = 0; i < list.count; ++i) {
      for (int part = 0; part < width; ++part) {
        numbers.all.push_back(Number(&bytes[list.byteOffset + i * step + static_cast<size_t>(part * size)],
                                     list.componentType, list.normalized));
      }
    }
    return numbers;
  }

  Numbers Get(int accessor, size_t width, const char* what) const {
    Numbers numbers = Get(accessor);
    if (numbers.width != width) Refuse(Concat("the number of values for ", what, " must be ", width));
    return numbers;
  }

  static float Number(const unsigned char* bytes, int type, bool isShare) {
    auto read = [&]<class T>(T value) {
      std::memcpy(&value, bytes, sizeof value);
      const auto number = static_cast<float>(value);
      if constexpr (std::is_floating_point_v<T>) {
        if (!std::isfinite(number)) Refuse("a number is infinite or undefined");
        return number;
      }
      return isShare ? std::max(number / static_cast<float>(std::numeric_limits<T>::max()), -1.0f) : number;
    };
    switch (type) {
      case TINYGLTF_COMPONENT_TYPE_BYTE:
        return read(int8_t{});
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
        return read(uint8_t{});
      case TINYGLTF_COMPONENT_TYPE_SHORT:
        return read(int16_t{});
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
        return read(uint16_t{});
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
        return read(uint32_t{});
      case TINYGLTF_COMPONENT_TYPE_FLOAT:
        return read(float{});
      default:
        Refuse("there are numbers of an unknown type");
    }
  }

  static Vector3 Mirrored(Vector3 place) { return {-place.x, place.y, place.z}; }
  static Quaternion MirroredTurn(float x, float y, float z, float w) {
    const Quaternion turn(w, x, -y, -z);
    return glm::length(turn) > 0 ? glm::normalize(turn) : Quaternion(1, 0, 0, 0);
  }

  void ReadLook(const tinygltf::Material& material) {
    Model::Look look{.name = material.name, .material = std::make_unique<Material>()};
    look.oneSided = !material.doubleSided;
    look.material->shader = "Stuffed";
    look.material->blend = Blend::None;
    look.material->depth = true;
    if (!material.extras_json_string.empty()) {
      FieldReader::Step step(notes_, material.name);
      look.material->properties.ReadStored(ParseJson(material.extras_json_string), notes_);
    }
    const auto& paint = material.pbrMetallicRoughness;
    if (paint.baseColorFactor.size() == 4) {
      auto seen = [&](size_t part) {  // files have linear colours, the engine has sRGB
        const float light = Clamp01(static_cast<float>(paint.baseColorFactor[part]));
        return light < 0.0031308f ? light * 12.92f : 1.055f * std::pow(light, 1 / 2.4f) - 0.055f;
      };
      look.material->color = {seen(0), seen(1), seen(2), static_cast<float>(paint.baseColorFactor[3])};
    }
    if (paint.baseColorTexture.index >= 0) {
      const auto& image =
          At(file_.images, At(file_.textures, paint.baseColorTexture.index, "texture").source, "picture");
      const auto bytes = Bytes(image.bufferView);
      auto picture = Picture::Decode({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
      if (!picture) Refuse("its picture is damaged");
      Count(picture->pixels.size());
      look.picture = std::make_unique<Texture>(std::move(*picture));
      look.material->texture = look.picture.get();
    }
    model_.looks.push_back(std::move(look));
  }

  void ReadMesh(const tinygltf::Mesh& mesh) {
    Model::Mesh& read = model_.meshes.emplace_back();
    read.name = mesh.name;
    for (const tinygltf::Primitive& part : mesh.primitives) {
      if (part.mode != TINYGLTF_MODE_TRIANGLES && part.mode != -1)
        Refuse("a mesh does not consist of triangles");
      const size_t start = read.solid.vertices.size();
      ReadVertices(part, read.solid);

      Model::Part& own = read.parts.emplace_back();
      own.material = std::max(part.material, 0);
      At(model_.looks, own.material, "material");
      own.first = read.solid.triangles.size();
      const Numbers corners = Get(part.indices, 1, "a triangle's corner");
      for (float corner : corners.all) {
        if (corner < 0 || corner >= static_cast<float>(read.solid.vertices.size() - start))
          Refuse("a triangle refers to a missing vertex");
        read.solid.triangles.push_back(static_cast<uint32_t>(start) + static_cast<uint32_t>(corner));
      }
      own.count = corners.all.size() / 3 * 3;
    }
  }

  void ReadVertices(const tinygltf::Primitive& part, Solid& solid) const {
    const auto get = [&](const char* name, size_t width, size_t count) {
      const auto found = part.attributes.find(name);
      if (found == part.attributes.end()) return Numbers{};
      Numbers numbers = Get(found->second);
      if (numbers.width < width || numbers.count() != count)
        Refuse(Concat("a mesh has too few numbers for ", name));
      return numbers;
    };
    const auto place = part.attributes.find("POSITION");
    if (place == part.attributes.end()) Refuse("a mesh has no POSITION");
    const Numbers places = Get(place->second, 3, "a place");
    const size_t count = places.count();
    const Numbers normals = get("NORMAL", 3, count), uvs = get("TEXCOORD_0", 2, count),
                  others = get("TEXCOORD_1", 2, count), colors = get("COLOR_0", 3, count),
                  joints = get("JOINTS_0", 4, count), weights = get("WEIGHTS_0", 4, count);

    auto& vertices = solid.vertices;
    const size_t start = vertices.size();
    vertices.reserve(start + count);
    for (size_t i = 0; i < count; ++i) {
      SolidVertex& vertex = vertices.emplace_back();
      vertex.position = Mirrored(places.At3(i));
      if (!normals.all.empty()) vertex.normal = Mirrored(normals.At3(i));
      if (!uvs.all.empty()) vertex.uv = {uvs[i][0], 1 - uvs[i][1]};  // files count from the top
      if (!colors.all.empty()) {
        vertex.color = Color{colors[i][0], colors[i][1], colors[i][2], colors.width > 3 ? colors[i][3] : 1};
      }
      if (!joints.all.empty() && !weights.all.empty()) Hang(joints[i], weights[i], vertex);
    }

    if (others.all.empty() && solid.otherUvs.empty()) return;
    for (size_t i = solid.otherUvs.size(); i < start; ++i) solid.otherUvs.push_back(vertices[i].uv);
    for (size_t i = 0; i < count; ++i)
      solid.otherUvs.push_back(others.all.empty() ? vertices[start + i].uv
                                                  : Vector2(others[i][0], 1 - others[i][1]));
  }

  // Takes over the bones that have a weight, and scales the weights so that they add up to 255.
  static void Hang(const float* joints, const float* weights, SolidVertex& vertex) {
    float sum = 0;
    for (int i = 0; i < 4; ++i) sum += std::max(weights[i], 0.0f);
    if (sum <= 0) Refuse("a vertex isn't attached to any bone");
    int left = 255;
    size_t heaviest = 0;
    for (size_t i = 0; i < 4; ++i) {
      if (joints[i] < 0 || joints[i] >= static_cast<float>(Solid::mostBones))
        Refuse("a mesh has too many bones");
      const int weight = static_cast<int>(std::round(std::max(weights[i], 0.0f) / sum * 255));
      vertex.weights[i] = static_cast<uint8_t>(weight);
      vertex.bones[i] = static_cast<uint8_t>(weight ? joints[i] : 0);
      left -= weight;
      if (weight > vertex.weights[heaviest]) heaviest = i;
    }
    vertex.weights[heaviest] = static_cast<uint8_t>(vertex.weights[heaviest] + left);
    std::swap(vertex.weights[0], vertex.weights[heaviest]);  // the heaviest bone comes first
    std::swap(vertex.bones[0], vertex.bones[heaviest]);
  }

  void ReadNodes() {
    std::vector<int> parents(file_.nodes.size(), -1);
    for (size_t i = 0; i < file_.nodes.size(); ++i) {
      for (int child : file_.nodes[i].children) {
        At(file_.nodes, child, "node");
        int& parent = parents[static_cast<size_t>(child)];
        if (parent >= 0) Refuse("a node has two parents");
        parent = static_cast<int>(i);
      }
    }
    nodes_.assign(file_.nodes.size(), -1);
    std::vector<int> order;
    for (size_t i = 0; i < parents.size(); ++i) {
      if (parents[i] < 0) order.push_back(static_cast<int>(i));
    }
    for (size_t next = 0; next < order.size(); ++next) {
      const auto place = static_cast<size_t>(order[next]);
      const tinygltf::Node& node = file_.nodes[place];
      order.insert(order.end(), node.children.begin(), node.children.end());
      nodes_[place] = static_cast<int>(next);
      AddNode(node, parents[place] < 0 ? -1 : nodes_[static_cast<size_t>(parents[place])]);
    }
    if (order.size() < file_.nodes.size()) Refuse("some nodes are their own ancestors");
  }

  void AddNode(const tinygltf::Node& node, int parent) {
    if (!node.matrix.empty()) Refuse(Concat(node.name, " is placed by a matrix, which can't be animated"));
    Model::Node& read = model_.nodes.emplace_back();
    read.name = node.name;
    read.parent = parent;
    read.mesh = node.mesh;
    read.skin = node.skin;
    read.extras = node.extras_json_string;
    const auto part = [](const std::vector<double>& values, size_t i) {
      return static_cast<float>(values[i]);
    };
    if (const auto& place = node.translation; place.size() == 3) {
      read.rest.place = Mirrored({part(place, 0), part(place, 1), part(place, 2)});
    }
    if (const auto& turn = node.rotation; turn.size() == 4) {
      read.rest.turn = MirroredTurn(part(turn, 0), part(turn, 1), part(turn, 2), part(turn, 3));
    }
    if (const auto& size = node.scale; size.size() == 3)
      read.rest.size = {part(size, 0), part(size, 1), part(size, 2)};
  }

  void ReadSkin(const tinygltf::Skin& skin) {
    Model::Skin& read = model_.skins.emplace_back();
    if (skin.joints.size() > Solid::mostBones) Refuse("a skeleton has too many bones");
    for (int joint : skin.joints) read.bones.push_back(At(nodes_, joint, "node"));
    read.toBone.assign(read.bones.size(), Matrix4(1));
    if (skin.inverseBindMatrices < 0) return;
    const Numbers matrices = Get(skin.inverseBindMatrices, 16, "a bone");
    if (matrices.count() < read.bones.size()) Refuse("a bone has no inverse bind matrix");
    for (size_t i = 0; i < read.toBone.size(); ++i) {
      std::memcpy(&read.toBone[i], matrices[i], sizeof(Matrix4));
      for (int axis : {1, 2, 3}) {  // mirrored on both sides
        read.toBone[i][axis][0] *= -1;
        read.toBone[i][0][axis] *= -1;
      }
    }
  }

  // Checks that every bone that a vertex refers to exists.
  void CheckHanging(const Model::Node& node) const {
    if (node.mesh < 0) return;
    const Model::Mesh& mesh = At(model_.meshes, node.mesh, "mesh");
    const size_t bones = node.skin < 0 ? 1 : At(model_.skins, node.skin, "skeleton").bones.size();
    for (const SolidVertex& vertex : mesh.solid.vertices) {
      if (std::ranges::any_of(vertex.bones, [&](uint8_t bone) { return bone >= bones; })) {
        Refuse(Concat("the mesh of ", node.name, " refers to a missing bone"));
      }
    }
  }

  static void Surround(Model::Mesh& mesh) {
    for (const SolidVertex& vertex : mesh.solid.vertices) {
      for (size_t i = 0; i < vertex.bones.size(); ++i) {
        if (!vertex.weights[i]) continue;
        if (mesh.boxes.size() <= vertex.bones[i]) mesh.boxes.resize(size_t{vertex.bones[i]} + 1);
        auto& box = mesh.boxes[vertex.bones[i]];
        if (!box) box = {vertex.position, vertex.position};
        box->low = glm::min(box->low, vertex.position);
        box->high = glm::max(box->high, vertex.position);
      }
    }
  }

  void ReadMove(const tinygltf::Animation& animation) {
    Model::Move& move = model_.moves.emplace_back();
    move.name = animation.name;
    for (const tinygltf::AnimationChannel& channel : animation.channels) {
      if (channel.target_node >= 0) ReadTrack(animation, channel, move);
    }
    const tinygltf::Value& extras = animation.extras;
    if (extras.Has("speed")) move.speed = NoteOf(extras.Get("speed"));
    if (extras.Has("leap") && extras.Get("leap").ArrayLen() == 2) {
      move.leap = {NoteOf(extras.Get("leap").Get(0)), NoteOf(extras.Get("leap").Get(1))};
    }
  }

  static float NoteOf(const tinygltf::Value& value) {
    return value.IsNumber() ? static_cast<float>(value.GetNumberAsDouble()) : 0;
  }

  void ReadTrack(const tinygltf::Animation& animation, const tinygltf::AnimationChannel& channel,
                 Model::Move& move) const {
    using What = Model::Track::What;
    const bool isTurn = channel.target_path == "rotation", isPlace = channel.target_path == "translation";
    if (!isTurn && !isPlace && channel.target_path != "scale") return;  // morphing is not supported
    const auto& sampler = At(animation.samplers, channel.sampler, "track");
    if (sampler.interpolation == "CUBICSPLINE")
      Refuse(Concat(move.name, " uses cubic splines, which aren't supported"));

    Model::Track& track = move.tracks.emplace_back();
    track.node = At(nodes_, channel.target_node, "node");
    track.what = isTurn ? What::Turn : isPlace ? What::Place : What::Size;
    track.jumps = sampler.interpolation == "STEP";
    track.times = Get(sampler.input, 1, "a time").all;
    const Numbers values = Get(sampler.output, isTurn ? 4 : 3, "a track");
    const bool rises = std::ranges::is_sorted(track.times);
    if (track.times.empty() || !rises || values.count() != track.times.size()) {
      Refuse(Concat(move.name, " has a track whose times are missing or not in order"));
    }
    for (size_t i = 0; i < values.count(); ++i) {
      const float* value = values[i];
      if (isTurn) {
        const Quaternion turn = MirroredTurn(value[0], value[1], value[2], value[3]);
        track.values.emplace_back(turn.x, turn.y, turn.z, turn.w);
      } else {
        track.values.emplace_back(isPlace ? Mirrored(values.At3(i)) : values.At3(i), 0);
      }
    }
    move.duration = std::max(move.duration, track.times.back());
  }
};

// The JSON text in the file. It follows the file's header and the text's own length.
std::string_view TextIn(std::string_view file) {
  constexpr size_t start = 20, length = 12;
  if (file.size() < start) return {};
  uint32_t size;
  std::memcpy(&size, &file[length], sizeof size);
  return file.substr(start, size);
}

// Parses the file. Works in any thread.
struct Parsed {
  std::string place, problem;
  tinygltf::Model file;
  std::atomic<bool> done = false;

  void Read(const std::string& text) {
    try {
      ParseJson(TextIn(text));  // limits its depth, which the library does not
      TakeApart(text);
    } catch (const std::exception& mistake) {
      problem = mistake.what();
    }
  }

 private:
  void TakeApart(const std::string& text) {
    tinygltf::TinyGLTF library;
    library.SetFsCallbacks({});
    library.SetStoreOriginalJSONForExtrasAndExtensions(true);
    library.SetImageLoader([](auto...) { return true; }, nullptr);  // ReadLook decodes pictures
    std::string error, warning;
    const bool isRead = library.LoadBinaryFromMemory(&file, &error, &warning,
                                                     reinterpret_cast<const unsigned char*>(text.data()),
                                                     static_cast<unsigned>(text.size()));
    if (!isRead) problem = Concat("it can't be read: ", error.substr(0, error.find('\n')));
  }
};

std::unique_ptr<Model> Finish(const Parsed& parsed) {
  auto model = std::make_unique<Model>();
  try {
    if (!parsed.problem.empty()) Refuse(parsed.problem);
    Reader(parsed.file, parsed.place, *model).Read();
    return model;
  } catch (const std::exception& mistake) {
    Log::Error(parsed.place, ": ", mistake.what());
    return std::make_unique<Model>();
  }
}

std::string PlaceOf(const std::string& name) {
  return Concat("models/", name, ".glb");
}

Static<std::map<std::string, std::shared_ptr<Parsed>>> ahead;  // files that are being read

}  // namespace

std::unique_ptr<Model> Model::FromFile(const std::string& name) {
  Parsed parsed{.place = PlaceOf(name)};
  const auto text = Content::Read(parsed.place);
  if (!text) return nullptr;
  parsed.Read(*text);
  return Finish(parsed);
}

bool Model::IsReady(const std::string& name) {
  if (Assets::IsLoaded<Model>(name) || !Device::Current()) return true;  // no screen: a wait does no harm
  std::shared_ptr<Parsed>& parsed = (*ahead)[name];
  if (!parsed) {
    parsed = std::make_shared<Parsed>();
    parsed->place = PlaceOf(name);
    Beside::Start(parsed, [parsed = parsed.get(), path = Content::PathOf(parsed->place)] {
      if (const auto text = Content::ReadPath(path))
        parsed->Read(*text);
      else
        parsed->problem = "there is no such file";
      parsed->done = true;
    });
  }
  if (!parsed->done) return false;
  Assets::Add(name, Finish(*parsed));
  ahead->erase(name);
  return true;
}

}  // namespace engine
