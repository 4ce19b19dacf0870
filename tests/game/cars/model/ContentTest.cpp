// The authored files and models of cars: everything in them can be bought, reached, read and put on.
#include <regex>
#include <set>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "game/core/QvUtil.h"
#include "tests/game/cars/model/CarInGarage.h"

namespace {

class ContentOfCars : public CarInGarage {
 protected:
  const Json texts = ParseJson(*Content::Read("texts/en.json"));

  void TearDown() override {
    EXPECT_EQ(Log::Count(Log::Level::Error), 0) << "unknown names of parts and fields";
    CarInGarage::TearDown();
  }

  void IsWritten(const std::string& key) {
    EXPECT_TRUE(texts.contains(key)) << "content/texts lacks \"" << key << "\"";
  }
  void AreWritten(const std::vector<std::string>& keys) {
    for (auto& key : keys) IsWritten(key);
  }

  // An empty name is allowed.
  void IsCamera(const std::string& name) {
    EXPECT_TRUE(name.empty() || car->cameraSetups.GetCarCamera(name)) << "there is no camera " << name;
  }
  void IsGroup(const std::string& name) {
    EXPECT_TRUE(name.empty() || car->modelInfo.GetVariantGroup(name)) << "there is no group " << name;
  }

  // A piece whose name contains a marker's name would be mistaken for the marker.
  static void HasOnly(const Object& above, const std::string& markers,
                      const std::vector<Object*>& others = {}) {
    const std::regex marker(above.name + "_(" + markers + ")");
    for (Object* child : above.children()) {
      EXPECT_TRUE(std::ranges::count(others, child) || std::regex_match(child->name, marker))
          << child->name << " is lost below " << above.name;
    }
  }

  void CheckPiece(const CarModelSubpart& piece) {
    SCOPED_TRACE(piece.object().name);
    const CarSubPartInfo& info = piece.subpartInfo;
    HasOnly(piece.object(), R"(nut\d|handle|rotate|[a-z]+_variant)");
    IsCamera(info.cameraName);
    AreWritten(info.toSayBefore);
    AreWritten(info.toSayBeforeWork);
    if (piece.part->partInfo.confirmEachSubpart) IsWritten("RoomItemName/" + piece.displayName());
    if (info.directControl || !piece.nutTransforms.empty()) EXPECT_NE(info.offset, Vector3(0));
    if (info.directControl)
      EXPECT_TRUE(info.showAtStart || info.removing) << "the dragged piece would be invisible";
    for (SubpartVariant* look : piece.variants) {
      IsGroup(look->info.groupName);
      EXPECT_EQ(piece.variants.size(),
                car->modelInfo.GetVariantGroup(look->info.groupName)->variations.size());
    }
  }

  void CheckPart(const CarModelPart& part) {
    SCOPED_TRACE(part.object().name);
    std::vector<Object*> pieces;
    for (CarModelSubpart* piece : part.subparts) {
      pieces.push_back(&piece->object());
      CheckPiece(*piece);
    }
    HasOnly(part.object(), "handle|spray", pieces);
    IsCamera(part.partInfo.cameraName);
    IsGroup(part.partInfo.variantGroupToShowAfterPurchase);
    for (auto& group : part.partInfo.animateChangeWithVariations) IsGroup(group);
    if (part.partInfo.isDefault) return;
    IsWritten("RoomItemName/" + part.displayName());
    EXPECT_NE(part.partInfo.thingToSay, "") << "content/cars has no thingToSay for it";
    if (!part.partInfo.thingToSay.empty()) IsWritten(part.partInfo.thingToSay);
    AreWritten(part.partInfo.toSayBefore);
  }
};

TEST_F(ContentOfCars, EachCanBeReadAndPutTogether) {
  for (CarsDB::Car& listed : CarsDB::instance()->carsList) {
    SCOPED_TRACE(listed.name);
    ASSERT_TRUE(Load(listed.name));
    EXPECT_EQ(LoadAsset<Model>(listed.name)->nodes[0].name, QvUtil::FirstCharToUpper(listed.name));
    EXPECT_FALSE(Content::Read(Concat("rooms/", listed.name, ".json")))
        << "a room has the same record in the progress";
    AreWritten({"RoomName/" + listed.displayName, "RoomDesc/" + listed.displayName});
    EXPECT_FALSE(listed.giftDefinition.gifts.empty()) << "there are no gifts for completing the car";
    for (const Gift& gift : listed.giftDefinition.gifts)
      EXPECT_NE(gift.giftType, GiftType::Stars) << "stars must come only from stages";
    for (const char* camera : {"Standard", "Exploded"})
      EXPECT_TRUE(car->cameraSetups.GetCarCamera(camera)) << camera;

    for (CarModelPart* part : car->parts) CheckPart(*part);
    const auto file = CarFile::Read(listed.name);
    for (const std::string& piece : file->pictured)
      EXPECT_NO_THROW(Piece(piece)) << "there is no piece " << piece;
    for (const auto& group : car->modelInfo.variantGroups) {
      IsCamera(group.cameraName);
      std::set<std::vector<float>> swatches;
      for (const auto& look : group.variations)
        swatches.insert({look.uiSpriteColor.r, look.uiSpriteColor.g, look.uiSpriteColor.b});
      EXPECT_EQ(swatches.size(), group.variations.size()) << group.name << ": two swatches look the same";
    }
  }
}

TEST_F(ContentOfCars, AtMostThreePartsAreSoldAtATime) {
  for (const CarsDB::Car& listed : CarsDB::instance()->carsList) {
    SCOPED_TRACE(listed.name);
    ASSERT_TRUE(Load(listed.name));
    for (auto sold = car->AvailablePartsAsTasks(); !sold.empty(); sold = car->AvailablePartsAsTasks()) {
      EXPECT_LE(sold.size(), 3u) << "there is no room for more";
      for (CarModelPart* part : sold) part->SetIsOwned(true);
    }
    EXPECT_TRUE(car->GetProgressState().isPassed());
  }
}

}  // namespace
