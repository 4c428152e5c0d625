// The client's side of TLS for the game socket: which servers it accepts, and what it shows of itself.
//
// A server is accepted when its certificate is for its host and leads to an accepted authority. Nothing switches that
// off. Both ends need TLS 1.2 or newer.
#pragma once

#include <memory>
#include <string>
#include <vector>

struct ssl_ctx_st;
struct ssl_st;
struct x509_store_ctx_st;

struct TlsSettings {
  std::string authorities;               // PEM file of the accepted authorities; empty: the system's
  std::vector<std::string> thumbprints;  // SHA-256 of those authorities that count; empty: all
  std::string certificate;               // PKCS #12 file with the client's certificate and key; empty: none
  std::string certificatePassword;
};

// What one connection needs of TLS. It must outlive the connection.
class TlsClient {
public:
  // Throws std::runtime_error naming the setting that cannot be used.
  explicit TlsClient(TlsSettings settings);
  TlsClient(const TlsClient&) = delete;
  TlsClient& operator=(const TlsClient&) = delete;

  ssl_ctx_st* context() const { return context_.get(); }
  // Makes a connection accept that host and no other.
  static void expect(const std::string& host, ssl_st* connection);
  // Why a connection failed, in words for whoever runs the client: the server's certificate, or the client's own.
  // Empty when it was neither. `error` is OpenSSL's, 0 for none.
  std::string refusal(const std::string& host, ssl_st* connection, unsigned long error) const;

private:
  void loadAuthorities();
  void loadCertificate();
  bool accepts(x509_store_ctx_st* chain) const;

  TlsSettings settings_;
  std::shared_ptr<ssl_ctx_st> context_;
  bool certificateWasAskedFor_ = false;
};
