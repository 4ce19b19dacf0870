// Registers the assets of this folder that content can name.
#pragma once

void RegisterServer();
