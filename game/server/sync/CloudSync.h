// The components and assets of this folder that content can name, and the scheme of cloud save.
#pragma once

void RegisterCloudSync();
