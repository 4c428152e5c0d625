// Where a program finds the checkout that it was built in. No path is compiled in, so that all checkouts can share what
// the compiler has made.
#pragma once

#include <filesystem>

// The folder of the running program: "build/debug" or "build/release".
std::filesystem::path buildFolder();

// The root of the checkout: sourceFolder() / "content/app".
std::filesystem::path sourceFolder();
