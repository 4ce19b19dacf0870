// The cars, as far as content can name them.
#pragma once

void RegisterCars();
