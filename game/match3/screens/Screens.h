// Registers the components of the screens around a stage that content can name.
#pragma once

namespace QvMatch3 {

void RegisterScreens();

}  // namespace QvMatch3
