// The dialogs that sell and give, as far as content can name them.
#pragma once

void RegisterEconomyDialogs();
