/*
 * Scrambles bundles in place and back: every step-th byte moves one place round a ring, and
 * neighbouring bytes change places. Decrypt undoes the two in the opposite order to Encrypt, so
 * both need the same step, which has to be above 0.
 */
#include "shell/bundles/scrambling.h"

#include <cstdint>
#include <cstring>
#include <utility>

namespace {

// Eight bytes at a time: a bundle is unscrambled whenever a scene is entered.
void swapPairs(std::span<char> data) {
  constexpr std::uint64_t odd = 0x00ff00ff00ff00ff;
  std::size_t i = 0;
  for (; i + 8 <= data.size(); i += 8) {
    std::uint64_t bytes;
    std::memcpy(&bytes, &data[i], 8);
    bytes = (bytes & odd) << 8 | (bytes >> 8 & odd);
    std::memcpy(&data[i], &bytes, 8);
  }
  // Takes the rest of under eight bytes; a single last byte stays.
  for (; i + 2 <= data.size(); i += 2) std::swap(data[i], data[i + 1]);
}

}  // namespace

void Decrypt(std::span<char> data, int step) {
  const auto distance = static_cast<std::size_t>(step);
  const std::size_t count = data.size() / distance;
  if (count >= 2) {
    char moving = data[(count - 1) * distance];
    // With step 2, "abcdef" becomes "ebadcf" here.
    for (std::size_t i = 0; i < count; ++i) std::swap(moving, data[i * distance]);
  }
  swapPairs(data);
}

void Encrypt(std::span<char> data, int step) {
  swapPairs(data);
  const auto distance = static_cast<std::size_t>(step);
  const std::size_t count = data.size() / distance;
  if (count < 2) return;
  char moving = data[0];
  for (std::size_t i = count; i-- > 0;) std::swap(moving, data[i * distance]);
}
