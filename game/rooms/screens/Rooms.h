// The classes of rooms that content can name.
#pragma once

void RegisterRooms();
