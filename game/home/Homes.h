// Registers the components of the homes that content can name.
#pragma once

void RegisterHomes();
