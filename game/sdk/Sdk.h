// The components of the publisher's side that content can name.
#pragma once

namespace Orvane::Utils {

void RegisterSdk();

}  // namespace Orvane::Utils
