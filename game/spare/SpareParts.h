// What this folder holds no content uses, and no code elsewhere. It stays, since content may use it: so
// content can name these classes, and tests give each of them a life.
#pragma once

void RegisterSpareParts();
