// How archives hold the waves of sound files, which hardly get smaller when they are compressed as they are.
//
// Each value of 16 bits gives way to how far it lies from a curve through the three before it. These small numbers pack
// to less than half the size. Any bytes come back as they were.
#pragma once

#include <string>
#include <string_view>

constexpr std::string_view stepsEnding = ".steps";  // "beep.wav" lies in the archive as "beep.wav.steps"

std::string toSteps(std::string_view wave);
std::string fromSteps(std::string_view steps);
