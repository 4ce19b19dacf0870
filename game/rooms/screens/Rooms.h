// Registers the components of rooms that content can name.
#pragma once

void RegisterRooms();
