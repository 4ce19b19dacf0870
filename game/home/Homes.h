// The homes, as far as content can name them.
#pragma once

void RegisterHomes();
