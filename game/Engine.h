// The game speaks of the engine's types without their namespace.
#pragma once

namespace engine {}
using namespace engine;
