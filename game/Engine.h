// Lets the game use the engine's types without their namespace.
#pragma once

namespace engine {}
using namespace engine;
