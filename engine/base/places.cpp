/*
 * Follows Linux's link to the running program: /a/build/debug/client gives /a/build/debug, then
 * /a.
 */
#include "engine/base/places.h"

std::filesystem::path buildFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

std::filesystem::path sourceFolder() { return buildFolder().parent_path().parent_path(); }
