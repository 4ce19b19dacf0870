// Registers the components and assets of this folder that content can name, and the schemes of cloud save.
#pragma once

void RegisterCloudSync();
