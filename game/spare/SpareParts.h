// Registers the classes of this folder. No content and no other code uses them, but content may. So they are
// kept, and a test runs each of them.
#pragma once

void RegisterSpareParts();
