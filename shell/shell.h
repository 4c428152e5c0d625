// The door to the app shell: everything that stands around the screens of the client.
#pragma once

#include <filesystem>

class Global;

// Makes the components of the shell known to layouts.
void registerShell();

// Builds the root and opens the boot screen, which goes on by itself. `app` is the folder of content that ships with
// the client. There must be an engine. What the program wants to set at the root, it sets before the first frame.
Global& startShell(const std::filesystem::path& app);
