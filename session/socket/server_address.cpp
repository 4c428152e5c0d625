/*
 * Splits at the last colon, so [::1]:3010 gives the host ::1 and the port 3010.
 */
#include "session/socket/server_address.h"

#include <charconv>
#include <cstdint>

ServerAddress parseServerAddress(std::string_view text) {
  const auto colon = text.rfind(':');
  if (colon == text.npos || colon == 0) return {};
  std::string_view host = text.substr(0, colon), number = text.substr(colon + 1);
  if (host.front() == '[' && host.back() == ']') host = host.substr(1, host.size() - 2);
  else if (host.find(':') != host.npos) return {};

  std::uint16_t port = 0;
  // The 16-bit type makes 70000 an error, and the check of the end refuses 80x, where reading
  // stops early.
  const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), port);
  if (host.empty() || port == 0 || error != std::errc() || end != number.data() + number.size()) return {};
  return {std::string(host), port};
}
