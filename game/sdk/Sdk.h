// Registers the components of this folder that content can name.
#pragma once

namespace Orvane::Utils {

void RegisterSdk();

}  // namespace Orvane::Utils
