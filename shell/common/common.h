// Makes the components of this folder known to layouts.
#pragma once

void registerCommon();
// Names the common windows that the shell brings itself. There must be a root.
void registerShellWindows();
