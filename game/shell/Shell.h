// The components and assets of the core that content can name.
#pragma once

void RegisterCore();
