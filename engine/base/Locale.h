// What the system's language may change in a program: what people read, and nothing else.
#pragma once

namespace engine {

// From here on a number has a point and a name is UTF-8, in whatever language the machine speaks. A library
// may take over the system's language for the whole process at any time, as Java does while it starts, and
// 0.75 would read as 0 in all other threads. So the system itself is made to say it, before there are any:
// they may read the environment.
void KeepLocalePlain();

}  // namespace engine
