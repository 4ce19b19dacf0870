#include "engine/model/Models.h"

#include "engine/model/ModelObjects.h"
#include "engine/model/ModelPicture.h"
#include "engine/model/ShapePicture.h"
#include "engine/model/ShapesAhead.h"

namespace engine {

void RegisterModels() {
  Register<Figure>();
  Register<ModelPicture>();
  Register<Notes>();
  Register<Shape>();
  Register<ShapePicture>();
  Register<ShapesAhead>();
}

}  // namespace engine
