// Bundles travel and rest on the device scrambled, so that pictures and sounds don't lie around for everybody to open.
// This is no protection: whoever reads the client can undo it.
//
// Every `step`th byte moves to the place of the next one, the last of them to the start; then the bytes of each pair
// change places. Both functions work in place.
#pragma once

#include <span>

inline constexpr int scramblingStep = 1021;

void Encrypt(std::span<char> data, int step = scramblingStep);  // what the packer does
void Decrypt(std::span<char> data, int step = scramblingStep);
