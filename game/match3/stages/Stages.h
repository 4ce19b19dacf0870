// Registers the assets of the stages that content can name.
#pragma once

namespace QvMatch3 {

void RegisterStages();

}  // namespace QvMatch3
