// Where Java is a phone's, what the game says in a toast is a message of the phone's own.
#pragma once

#include "engine/java/Java.h"

namespace Orvane::Android {

void UsePhoneToasts(engine::Java& java);  // on a desktop the scene's toast stays

}  // namespace Orvane::Android
