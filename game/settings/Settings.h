// Registers the components and assets of this folder that content can name.
#pragma once

void RegisterSettings();
