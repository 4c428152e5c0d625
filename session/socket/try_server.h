// Tries a game server by hand: opens one session, makes one request and prints what comes, a JSON line for each:
//
//   {"handshake":…}   {"answer":…}   {"push":ROUTE,"body":…}   {"end":REASON}
#pragma once

#include <string>
#include <vector>

#include "session/socket/tls.h"

// The words are those of the command line: --connect HOST:PORT ROUTE JSON --for SECONDS. Listens for that long, ten
// seconds unless told, or until the server ends the connection. Gives the program's exit status: 0 the request was
// answered, 1 it was not, 2 the words make no sense.
int tryServer(const std::vector<std::string>& words, const TlsSettings& tls);
