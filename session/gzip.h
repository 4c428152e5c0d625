// Gzip, as servers use it for message bodies and for large texts inside them.
#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// No text from outside may grow beyond this when it is unpacked.
inline constexpr std::size_t maxInflated = 16 * 1024 * 1024;

std::string gzip(std::string_view text);

// Nothing if the bytes are not gzip, are cut short or damaged, or hold more than `limit` bytes.
std::optional<std::string> gunzip(std::string_view bytes, std::size_t limit = maxInflated);
