// Which servers the client talks to, and how both sides know each other.
//
// The settings are members of the local configuration "app"; a variable of the environment wins over its member.
// Certificates and passwords belong to neither: the settings name files outside the source tree.
//
//   gates         CLIENT_GATES          addresses of the gates in order; the variable separates them with commas
//   connector     CLIENT_CONNECTOR      HOST:PORT of a game server to use in place of the one that the login names
//   social        CLIENT_SOCIAL         of the social network, with a slash at its end; absent: there is none
//   billing       CLIENT_BILLING        of the shop that takes payments in the client, in the same way
//   ca            CLIENT_CA             PEM file of the accepted authorities, on the web too; absent: the system's
//   thumbprints   CLIENT_THUMBPRINTS    SHA-256 of those among them that count for game servers; absent: all
//   cert          CLIENT_CERT           PKCS #12 file that the client shows to game servers
//   certPassword  CLIENT_CERT_PASSWORD  of that file
#pragma once

#include <string>
#include <vector>

#include "session/json/json.h"
#include "session/socket/server_address.h"
#include "session/socket/tls.h"

struct ServerSettings {
  std::vector<std::string> gates;
  ServerAddress connector;
  std::string social, billing;
  TlsSettings tls;
};

ServerSettings readServerSettings(const JSON& app);
