#include "engine/model/Models.h"

#include "engine/model/ModelPicture.h"

namespace engine {

void RegisterModels() {
  Register<Figure>();
  Register<ModelPicture>();
}

}  // namespace engine
