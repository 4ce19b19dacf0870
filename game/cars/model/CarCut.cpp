#include "game/cars/model/CarCut.h"

#include "engine/base/Json.h"
#include "engine/model/ModelObjects.h"
#include "game/cars/model/CarsDB.h"

namespace {

using Variation = CarModelInfo::VariantGroup::Variation;

// The notes in the model on a piece that has a paint.
struct Wears {
  std::string groupName;

  FIELDS(groupName)
};

bool Has(const Object& object, std::string_view marker) {
  return !std::ranges::search(object.name, marker, {}, [](char letter) {
            return static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
          }).empty();
}

void AddTo(CarModelSubpart& piece, Object& child) {
  if (Has(child, "_nut")) {
    piece.nutTransforms.push_back(&child.transform());
  } else if (Has(child, "_collider")) {
    child.SetActive(false);
  } else if (Has(child, "_variant_handle")) {
    piece.variantHandle = &child.transform();
  } else if (Has(child, "_handle")) {
    piece.handleTransform = &child.transform();
  } else if (Has(child, "_variant")) {
    auto* look = child.Add<SubpartVariant>();
    if (auto* notes = child.Get<Notes>()) notes->LayOver(look->info);
    look->info.index = static_cast<int>(piece.variants.size());
    piece.variants.push_back(look);
  } else if (Has(child, "_rotate")) {
    piece.forwardDirection = child.transform().Rotation() * Vector3(0, 0, 1);
  }
}

void AddTo(CarModelPart& part, Object& child) {
  if (Has(child, "_collider")) {
    child.SetActive(false);
  } else if (Has(child, "_handle")) {
    part.buttonHandleTransform = &child.transform();
  } else if (Has(child, "_ignore")) {
    return;
  } else if (Has(child, "_spray")) {
    child.SetActive(false);
    part.paintTransformations.push_back(&child);
  } else {
    auto* piece = part.subparts.emplace_back(child.Add<CarModelSubpart>()).get();
    piece->part = &part;
    piece->localPositionAtStart = child.transform().LocalPosition();
    piece->scaleAtStart = child.transform().scale;
    piece->forwardDirection = child.transform().Rotation() * Vector3(0, 0, 1);
    for (Object* marker : child.children()) AddTo(*piece, *marker);
  }
}

// If one look of a group replaces a material, the group's other looks restore the model's own.
void AddModifications(CarModelSubpart& piece, const CarModelInfo::VariantGroup& group) {
  for (Shape* shape : piece.object().GetAllBelow<Shape>()) {
    for (size_t slot = 0; slot < shape->Parts(); ++slot) {
      const auto changes = [&](const Variation& look) {
        return look.material && (look.replace.empty() || look.replace == shape->LookOf(slot).name);
      };
      if (std::ranges::none_of(group.variations, changes)) continue;
      for (int index = 0; const Variation& look : group.variations) {
        piece.variantModifications.push_back(
            {group.name, index++, shape, slot, changes(look) ? look.material : nullptr});
      }
    }
  }
}

template <class Record>
void LayOver(Record* record, const std::string& stored, FieldReader& reader) {
  if (!record) return reader.Error("the car has no such thing");
  ValueTypeOf<Record>().Read(record, ParseJson(stored), reader);
}

void LayOver(const CarFile& file, CarModel& car, FieldReader& reader) {
  const auto each = [&](const char* list, const FieldsByName& fields, auto layOver) {
    const FieldReader::Step inList(reader, list);
    for (const auto& [name, stored] : fields.all) {
      const FieldReader::Step step(reader, name);
      layOver(name, stored);
    }
  };
  each("parts", file.parts, [&](const std::string& name, const std::string& stored) {
    if (CarModelPart* part = car.GetPart(name)) return LayOver(&part->partInfo, stored, reader);
    for (CarModelPart* part : car.parts) {
      for (CarModelSubpart* piece : part->subparts) {
        if (piece->object().name == name) return LayOver(&piece->subpartInfo, stored, reader);
      }
    }
    LayOver<CarPartInfo>(nullptr, stored, reader);
  });
  each("cameraSettings", file.cameraSettings, [&](const std::string& name, const std::string& stored) {
    LayOver(car.cameraSetups.GetCarCamera(name), stored, reader);
  });
  each("variantGroups", file.variantGroups, [&](const std::string& name, const std::string& stored) {
    LayOver(car.modelInfo.GetVariantGroup(name), stored, reader);
  });
}

// Places are mirrored, as the shapes are; angles and axes aren't.
void Mirror(CarModel& car) {
  for (CarCameraSettings& camera : car.cameraSetups.cameraSettings) camera.rotationCenter.x *= -1;
  for (CarModelPart* part : car.parts) {
    for (CarModelSubpart* piece : part->subparts) {
      piece->subpartInfo.offset.x *= -1;
      piece->subpartInfo.changeAnimOffset.x *= -1;
    }
  }
}

void CutIntoParts(CarModel& car) {
  for (Object* child : car.object().children()) {
    if (Has(*child, "_ignore")) continue;
    car.parts.push_back(child->Add<CarModelPart>());
    car.parts.back()->model = &car;
  }
  for (CarModelPart* part : car.parts) {
    for (Object* child : part->object().children()) AddTo(*part, *child);
  }
}

// Notes refer to parts by name, so all parts must exist by now.
void ReadNotes(CarModel& car) {
  const auto layOver = [](const Component& noted, auto&... records) {
    if (auto* notes = noted.object().Get<Notes>()) notes->LayOver(records...);
  };
  layOver(car, car.cameraSetups, car.modelInfo);
  for (CarModelPart* part : car.parts) {
    layOver(*part, part->partInfo);
    for (CarModelSubpart* piece : part->subparts) {
      Wears wears;
      layOver(*piece, piece->subpartInfo, wears);
      piece->variantGroupName = wears.groupName;
    }
  }
}

void AddCamerasOfList(CarModel& car) {
  const auto& all = CarsDB::instance()->carSettings;
  const auto own = std::ranges::find(all, car.object().name, &CarSettings::carName);
  if (own == all.end()) return;
  for (const CarCameraSettings& camera : own->carCameraSettings) {
    if (!car.cameraSetups.GetCarCamera(camera.settingsName))
      car.cameraSetups.cameraSettings.push_back(camera);
  }
}

void MakePaints(CarModel& car) {
  for (CarModelInfo::VariantGroup& group : car.modelInfo.variantGroups) {
    group.carName = car.object().name;
    for (Variation& look : group.variations) {
      if (!look.replaceWith) continue;
      look.material = std::make_shared<Material>();
      look.material->properties = *look.replaceWith;
      look.material->color = look.material->GetColor("body");
    }
    for (CarModelPart* part : car.parts) {
      for (CarModelSubpart* piece : part->subparts) {
        if (piece->variantGroupName == group.name) AddModifications(*piece, group);
      }
    }
  }
}

// A touch passes through glass to what is behind it, unless the glass has looks to choose from.
void LetFingersThroughPanes(CarModel& car) {
  for (CarModelPart* part : car.parts) {
    for (CarModelSubpart* piece : part->subparts) {
      for (Shape* shape : piece->object().GetAllBelow<Shape>())
        shape->isGlassTouchable = piece->firstVariantGroup();
    }
  }
}

}  // namespace

void CutCar(CarModel& car, const CarFile& file) {
  CutIntoParts(car);
  ReadNotes(car);
  AddCamerasOfList(car);
  ReaderByName reader(Concat("cars/", file.name, ".json"), car.object());
  LayOver(file, car, reader);
  Mirror(car);
  MakePaints(car);
  LetFingersThroughPanes(car);
  if (!file.indexAsGroup) return;
  for (int index = 0; CarModelPart * part : car.parts) part->partInfo.groupIndex = index++;
}
