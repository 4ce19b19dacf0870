// Registers the components of cars that content can name.
#pragma once

void RegisterCars();
