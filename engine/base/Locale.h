// Restricts the influence of the system's language to the texts that people read.
#pragma once

namespace engine {

// From here on numbers have a decimal point and names are UTF-8, whatever the system's language. A library
// may apply the system's language to the whole process at any time. Java does so while it starts, and 0.75
// would then read as 0 in all threads. Therefore this changes the environment variables themselves. Call it
// before other threads start, since they may read the environment.
void KeepLocalePlain();

}  // namespace engine
