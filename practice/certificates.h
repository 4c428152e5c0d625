// The certificates with which the practice service and its clients know each other.
//
// The service has an authority of its own, which no other program trusts: it signs the certificate that both servers
// show and the one that clients must show to the game server. They are made once and then kept in the data folder.
// Tests make further ones that a client has to refuse: for another host, run out, or signed by a stranger.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

struct ssl_ctx_st;

namespace practice {

// A certificate with its private key, both as PEM text.
struct Identity {
  std::string certificate;
  std::string key;
};

Identity makeAuthority(const std::string& name);

struct ServerWish {
  std::vector<std::string> hosts{"localhost", "127.0.0.1", "::1"};
  int daysFromNow = 3650;  // negative: it ran out that many days ago
};
Identity makeServerIdentity(const Identity& authority, const ServerWish& wish = {});
Identity makeClientIdentity(const Identity& authority);

// The identity as the content of a PKCS #12 file.
std::string packed(const Identity& identity, const std::string& password);

// SHA-256 of the certificate as hex digits in capitals, by which clients can name an authority.
std::string thumbprint(const std::string& certificate);

// The service's own certificates, and where clients find theirs.
struct Certificates {
  Identity authority;
  Identity server;
  std::filesystem::path authorityFile;  // PEM, without the key
  std::filesystem::path clientFile;     // PKCS #12
  std::string clientPassword;
};

// Reads them from the folder; makes them first if they are missing. Several services may do so at the same time.
Certificates certificatesIn(const std::filesystem::path& folder);

// Lets a TLS server show the identity, and speak nothing older than TLS 1.2.
void show(const Identity& identity, ssl_ctx_st* context);

// Lets a TLS server refuse clients without a certificate of the authority.
void demandClientsOf(const Identity& authority, ssl_ctx_st* context);

}  // namespace practice
