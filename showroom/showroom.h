// The door of the scenes that show engine and shell to developers. `content` is the client's folder of content; that of
// the showroom lies beside it, in showroom/content.
#pragma once

#include <filesystem>
#include <string>

void registerShowroom();

// In place of the client: it needs no servers, and nothing of the shell but its layouts.
void openGallery(const std::filesystem::path& content);

// Goes straight on from the start-up scene to that one, once all that scenes share is loaded. No login follows.
void goStraightTo(const std::string& scene, const std::filesystem::path& content);
