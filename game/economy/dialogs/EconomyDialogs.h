// Registers the dialogs of this folder that content can name.
#pragma once

void RegisterEconomyDialogs();
