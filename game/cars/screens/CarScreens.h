// Registers the components of the garage's screens that content can name.
#pragma once

void RegisterCarScreens();
