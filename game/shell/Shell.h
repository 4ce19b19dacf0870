// Registers the components and assets of game/core and game/shell that content can name.
#pragma once

void RegisterCore();
