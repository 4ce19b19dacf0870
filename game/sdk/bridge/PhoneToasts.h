// Shows the game's toasts as messages of the system if Java runs on a phone.
#pragma once

#include "engine/java/Java.h"

namespace Orvane::Android {

void UsePhoneToasts(engine::Java& java);  // no effect on a desktop

}  // namespace Orvane::Android
