// Which part of a picture an image shows where.
#include "engine/ui/Image.h"

#include "tests/engine/ui/UiTest.h"

namespace engine {
namespace {

class ImageTest : public UiTest {
 protected:
  // The picture is 60 x 60 pixels: a frame of 50 x 50 whose corners have 15, and a shadow of 5 around it.
  void SetUp() override {
    UiTest::SetUp();
    auto* texture = Assets::Add("frame", std::make_unique<Texture>(Picture{60, 60, Pixels(3600)}));
    auto* frame = Assets::Add("frame", std::make_unique<Sprite>(texture));
    frame->margin = {5, 5, 5, 5};
    frame->border = {20, 20, 20, 20};
    auto* stitched = Assets::Add("stitched", std::make_unique<Sprite>(texture));
    stitched->border = {20, 20, 20, 20};
    stitched->tileMiddle = true;
    Assets::Add("icon", std::make_unique<Sprite>(texture, Rect{0, 0, 60, 30}));
  }

  const MeshBuilder& Show(int width, int height, std::string fields) {
    Load(Concat(R"({"name": "Image", "rect": {"size": [)", width, ", ", height, R"(]}, "Image": {)", fields,
                "}}"));
    mesh.Clear();
    Get<Image>("Image").BuildMesh(mesh);
    return mesh;
  }

  MeshBuilder mesh;
};

// What a row or column of quads shows: "from..to=pixels..pixels" each.
std::string Stretches(const MeshBuilder& mesh, int axis) {
  std::string all;
  for (int i = 0; i + 3 < mesh.VertexCount(); i += 4) {
    const Vertex &first = mesh.GetVertex(0), &low = mesh.GetVertex(i), &high = mesh.GetVertex(i + 2);
    if (low.position[1 - axis] != first.position[1 - axis]) continue;
    auto round = [](float value) { return std::lround(value); };
    all += Concat(all.empty() ? "" : " ", round(low.position[axis]), "..", round(high.position[axis]), "=",
                  round(low.uv[0][axis] * 60), "..", round(high.uv[0][axis] * 60));
  }
  return all;
}

TEST_F(ImageTest, PicturesAreCutAsTheirModeSays) {
  struct Case {
    std::string fields;
    int width, height;
    std::string across, up;
  };
  const Case cases[] = {
      {"", 200, 100, "-100..100=0..60", "-50..50=0..60"},
      // The corners keep their size, and the shadow lies outside.
      {R"("sprite": "frame")", 200, 100, "-105..-85=0..20 -85..85=20..40 85..105=40..60",
       "-55..-35=0..20 -35..35=20..40 35..55=40..60"},
      // Half as high as both corners together: they shrink, in both directions alike.
      {R"("sprite": "frame")", 200, 15, "-103..-93=0..20 -93..93=20..40 93..103=40..60",
       "-10..0=0..20 0..10=40..60"},
      {R"("sprite": "frame", "mode": "Plain")", 200, 100, "-120..120=0..60", "-60..60=0..60"},
      {R"("sprite": "frame", "mode": "Plain", "keepsAspect": true)", 200, 100, "-60..60=0..60",
       "-60..60=0..60"},
      {R"("sprite": "icon", "keepsAspect": true)", 120, 120, "-60..60=0..60", "-30..30=0..30"},
      // Whole repeats only, a little longer or shorter than drawn.
      {R"("sprite": "stitched")", 102, 60,
       "-51..-31=0..20 -31..-10=20..40 -10..10=20..40 10..31=20..40 31..51=40..60",
       "-30..-10=0..20 -10..10=20..40 10..30=40..60"},
      {R"("sprite": "icon", "mode": "Tiled")", 150, 30, "-75..-15=0..60 -15..45=0..60 45..75=0..30",
       "-15..15=0..30"},
  };
  for (const Case& tested : cases) {
    SCOPED_TRACE(tested.fields);
    Show(tested.width, tested.height, tested.fields);
    EXPECT_EQ(Stretches(mesh, 0), tested.across);
    EXPECT_EQ(Stretches(mesh, 1), tested.up);
  }
}

TEST_F(ImageTest, WithoutARectangleItSaysSo) {
  Load(R"({"name": "Panel", "children": [{"name": "Icon", "Image": {}}]})");
  EXPECT_TRUE(Log::Has("Panel/Icon: Image needs a rectangle"));
}

float AreaOf(const Mesh& mesh) {
  float area = 0;
  for (size_t i = 0; i < mesh.triangles.size(); i += 3) {
    Vector3 a = mesh.vertices[mesh.triangles[i]].position, b = mesh.vertices[mesh.triangles[i + 1]].position;
    Vector3 c = mesh.vertices[mesh.triangles[i + 2]].position;
    area += std::abs(glm::cross(b - a, c - a).z) / 2;
  }
  return area;
}

TEST_F(ImageTest, AFillShowsItsPartFromItsSide) {
  struct Case {
    std::string from;
    float fill, area;
    Rect around;  // what is shown of a square of 100
  };
  const Case cases[] = {
      {"Left", 0.25f, 2500, {-50, -50, 25, 100}},
      {"Right", 0.25f, 2500, {25, -50, 25, 100}},
      {"Bottom", 0.75f, 7500, {-50, -50, 100, 75}},
      {"Top", 0.75f, 7500, {-50, -25, 100, 75}},
      {"Clockwise", 0.125f, 1250, {0, 0, 50, 50}},
      {"Clockwise", 0.25f, 2500, {0, 0, 50, 50}},
      {"Clockwise", 0.5f, 5000, {0, -50, 50, 100}},
      {"Clockwise", 0.75f, 7500, {-50, -50, 100, 100}},
      {"Counterclockwise", 0.25f, 2500, {-50, 0, 50, 50}},
      {"Counterclockwise", 1, 10000, {-50, -50, 100, 100}},
      {"Left", 0, 0, {}},
  };
  for (const Case& tested : cases) {
    SCOPED_TRACE(Concat(tested.from, " ", tested.fill));
    Show(100, 100, Concat(R"("fillFrom": ")", tested.from, R"(", "fill": )", tested.fill));
    EXPECT_NEAR(AreaOf(mesh.mesh()), tested.area, 1);
    Vector3 min(1000), max(-1000);
    for (const Vertex& vertex : mesh.mesh().vertices) {
      min = glm::min(min, vertex.position);
      max = glm::max(max, vertex.position);
      // The picture does not move with the cut.
      EXPECT_NEAR(vertex.uv[0].x * 100 - 50, vertex.position.x, 0.01f);
      EXPECT_NEAR(vertex.uv[0].y * 100 - 50, vertex.position.y, 0.01f);
    }
    if (tested.area == 0) continue;
    EXPECT_NEAR(min.x, tested.around.x, 0.01f);
    EXPECT_NEAR(min.y, tested.around.y, 0.01f);
    EXPECT_NEAR(max.x, tested.around.Max().x, 0.01f);
    EXPECT_NEAR(max.y, tested.around.Max().y, 0.01f);
  }
}

TEST_F(ImageTest, AFilledFrameKeepsItsCorners) {
  Show(200, 100, R"("sprite": "frame", "fill": 0.5)");
  EXPECT_NEAR(AreaOf(mesh.mesh()), 105 * 110, 1);  // half of the frame, with the shadow on its three sides
}

}  // namespace
}  // namespace engine
