// The whole client but for its command line: makes the engine, opens the first scene and runs until the player leaves.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

struct ProgramOptions {
  std::string scene;                 // opened directly; empty: the client starts as for a player
  std::optional<std::string> script; // plays unseen, driven by this file
  std::filesystem::path content;     // where the folders of content lie
  std::filesystem::path data;        // where settings and downloads are kept
  std::filesystem::path drawn;       // where what is made of recipes is kept for the next run; empty: nowhere
  std::filesystem::path pictures;    // the user's; empty: where the desktop has them
  int width = 1280, height = 720;    // of the window
  std::string weather;               // the practice service's, for a script: see engine/script/weather.h
};

// Gives the program's exit status. Throws std::invalid_argument when an option names what does not exist.
int runProgram(const ProgramOptions& options);
