// Registers all classes that content can name: the engine's and the game's.
#pragma once

void RegisterGame();
