#include "engine/model/Models.h"

#include "engine/model/ModelObjects.h"
#include "engine/model/ModelPicture.h"
#include "engine/model/ShapePicture.h"

namespace engine {

void RegisterModels() {
  Register<Figure>();
  Register<ModelPicture>();
  Register<Notes>();
  Register<Shape>();
  Register<ShapePicture>();
}

}  // namespace engine
