// Where a game server listens.
#pragma once

#include <string>
#include <string_view>

struct ServerAddress {
  std::string host;  // a name or an address; empty: none
  int port = 0;
};

// Reads "HOST:PORT", or "[ADDRESS]:PORT" for an address with colons of its own. Anything else gives none.
ServerAddress parseServerAddress(std::string_view text);
