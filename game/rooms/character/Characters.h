// What content can name of this folder.
#pragma once

void RegisterRoomCharacters();
