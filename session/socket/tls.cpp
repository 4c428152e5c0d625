/*
 * Sets up an OpenSSL context for the game socket and decides whether a server's certificate will
 * do. The constructor loads authorities and the client's certificate and installs two callbacks;
 * expect then ties each connection to its host before the handshake. During the handshake OpenSSL
 * calls accepts, which leaves its verdict in the connection's verify result. After a failure,
 * refusal turns that result, the noted request for a certificate and the error code into words.
 */
#include "session/socket/tls.h"

#include <algorithm>
#include <stdexcept>

#include <openssl/err.h>
#include <openssl/pkcs12.h>
#include <openssl/provider.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include "engine/base/log.h"

namespace {

// Owns an object of OpenSSL and frees it with the given function.
template <class T, auto Free>
struct Freed {
  // A unique_ptr calls this only for a pointer that isn't null, so the free functions never see
  // one.
  void operator()(T* object) const { Free(object); }
};
template <class T, auto Free>
using Owned = std::unique_ptr<T, Freed<T, Free>>;

// Frees the stack together with the certificates in it. The template needs one function with one
// parameter, hence this wrapper.
void freeCertificates(STACK_OF(X509)* certificates) { sk_X509_pop_free(certificates, X509_free); }

[[noreturn]] void fail(const std::string& what) { throw std::runtime_error(what); }

// Hex digits in lower case, without the separators that tools put between them.
std::string digitsOf(const std::string& thumbprint) {
  std::string digits;
  for (const char letter : thumbprint) {
    // Turns AB:CD into abcd. The cast matters because isxdigit is undefined for negative values,
    // which a plain char can have.
    if (std::isxdigit(static_cast<unsigned char>(letter))) digits += static_cast<char>(std::tolower(letter));
  }
  return digits;
}

std::string thumbprintOf(const X509* certificate) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  X509_digest(certificate, EVP_sha256(), digest, &size);
  std::string digits;
  for (unsigned i = 0; i < size; ++i) {
    // The high half comes first: the byte 0x4F gives 4, then f. This is the form that digitsOf
    // makes of the settings, so the two compare as plain text.
    for (const int half : {digest[i] >> 4, digest[i] & 15}) digits += "0123456789abcdef"[half];
  }
  return digits;
}

std::string reasonOf(long verifyResult, const std::string& host) {
  switch (verifyResult) {
    case X509_V_ERR_CERT_HAS_EXPIRED: return "the server's certificate has expired";
    case X509_V_ERR_HOSTNAME_MISMATCH:
    case X509_V_ERR_IP_ADDRESS_MISMATCH: return "the server's certificate is not for " + host;
    // Set by accepts itself, when the chain is valid but none of its authorities is listed.
    case X509_V_ERR_APPLICATION_VERIFICATION:
      return "the authority of the server's certificate is not listed in \"thumbprints\" (CLIENT_THUMBPRINTS)";
    case X509_V_ERR_DEPTH_ZERO_SELF_SIGNED_CERT:
    case X509_V_ERR_SELF_SIGNED_CERT_IN_CHAIN:
    case X509_V_ERR_UNABLE_TO_GET_ISSUER_CERT:
    case X509_V_ERR_UNABLE_TO_GET_ISSUER_CERT_LOCALLY:
    case X509_V_ERR_UNABLE_TO_VERIFY_LEAF_SIGNATURE:
      return "the server's certificate comes from no accepted authority; they are set by \"ca\" (CLIENT_CA)";
    default: return std::string("the server's certificate is refused: ") + X509_verify_cert_error_string(verifyResult);
  }
}

// Whether the peer ended the connection because of the certificate it got or missed.
bool isAboutCertificate(unsigned long error) {
  if (ERR_GET_LIB(error) != ERR_LIB_SSL) return false;
  // OpenSSL reports an alert from the peer as its number plus this offset of 1000: 1042 is alert
  // 42, a bad certificate.
  const int alert = ERR_GET_REASON(error) - SSL_AD_REASON_OFFSET;
  return (alert >= SSL_AD_BAD_CERTIFICATE && alert <= SSL_AD_CERTIFICATE_UNKNOWN) || alert == SSL_AD_UNKNOWN_CA ||
         alert == SSL_AD_ACCESS_DENIED || alert == SSL_AD_CERTIFICATE_REQUIRED;
}

}  // namespace

TlsClient::TlsClient(TlsSettings settings) : settings_(std::move(settings)) {
  context_.reset(SSL_CTX_new(TLS_client_method()), SSL_CTX_free);
  if (!context_) throw std::bad_alloc();
  SSL_CTX_set_min_proto_version(context(), TLS1_2_VERSION);
  loadAuthorities();
  loadCertificate();

  // On a client this makes a failed check end the handshake.
  SSL_CTX_set_verify(context(), SSL_VERIFY_PEER, nullptr);
  const auto verify = [](X509_STORE_CTX* chain, void* self) -> int {
    return static_cast<TlsClient*>(self)->accepts(chain);
  };
  // Replaces OpenSSL's whole check of the chain, not just its result, so accepts has to run the
  // standard one itself. Both callbacks keep this pointer, which is why the object can't be
  // copied.
  SSL_CTX_set_cert_verify_callback(context(), verify, this);
  const auto noteQuestion = [](SSL*, void* self) -> int {
    static_cast<TlsClient*>(self)->certificateWasAskedFor_ = true;
    return 1;
  };
  // OpenSSL calls this when the server asks for a certificate; returning 1 lets the handshake go
  // on, with or without one. The flag is never reset and so holds for later connections of this
  // object too.
  SSL_CTX_set_cert_cb(context(), noteQuestion, this);
}

void TlsClient::loadAuthorities() {
  for (std::string& thumbprint : settings_.thumbprints) {
    thumbprint = digitsOf(thumbprint);
    // SHA-256 has 32 bytes, two digits each.
    if (thumbprint.size() != 64) fail("\"thumbprints\" (CLIENT_THUMBPRINTS) holds one that is no SHA-256 value");
  }
  // A file of one's own replaces the system's authorities; it doesn't add to them.
  if (settings_.authorities.empty()) {
    SSL_CTX_set_default_verify_paths(context());
  } else if (SSL_CTX_load_verify_file(context(), settings_.authorities.c_str()) != 1) {
    fail("no authorities can be read from \"ca\" (CLIENT_CA): " + settings_.authorities);
  }
}

void TlsClient::loadCertificate() {
  if (settings_.certificate.empty()) return;
  // Older tools encrypt these files in ways that OpenSSL keeps apart from what it offers to connections.
  static const auto* const own = OSSL_PROVIDER_load(nullptr, "default");
  // Loading a provider by hand keeps OpenSSL from loading its default one by itself, hence both.
  // Being static, they are loaded once per process.
  static const auto* const old = OSSL_PROVIDER_load(nullptr, "legacy");
  if (!own || !old) logInfo("certificate files of older tools cannot be read here");

  const std::string file = "\"cert\" (CLIENT_CERT): " + settings_.certificate;
  const Owned<BIO, BIO_free_all> bytes(BIO_new_file(settings_.certificate.c_str(), "rb"));
  if (!bytes) fail("there is no file for " + file);
  const Owned<PKCS12, PKCS12_free> package(d2i_PKCS12_bio(bytes.get(), nullptr));
  if (!package) fail("no PKCS #12 file is " + file);

  EVP_PKEY* key = nullptr;
  X509* certificate = nullptr;
  STACK_OF(X509)* issuers = nullptr;
  // ERR_peek_error gives the oldest error in the queue. Without this, one left from before would
  // be reported as the reason below.
  ERR_clear_error();
  PKCS12_parse(package.get(), settings_.certificatePassword.c_str(), &key, &certificate, &issuers);
  const Owned<EVP_PKEY, EVP_PKEY_free> ownedKey(key);
  const Owned<X509, X509_free> ownedCertificate(certificate);
  const Owned<STACK_OF(X509), freeCertificates> ownedIssuers(issuers);
  // Also fails when key and certificate don't belong together. The context holds its own
  // references, so the owned ones may go at the end of this function.
  if (key && certificate && SSL_CTX_use_cert_and_key(context(), certificate, key, issuers, 1) == 1) return;

  const unsigned long error = ERR_peek_error();
  if (ERR_GET_LIB(error) == ERR_LIB_PKCS12 && ERR_GET_REASON(error) == PKCS12_R_MAC_VERIFY_FAILURE)
    fail("\"certPassword\" (CLIENT_CERT_PASSWORD) does not fit " + file);
  const char* reason = ERR_reason_error_string(error);
  fail("no certificate with its key can be read from " + file + (reason ? std::string(", ") + reason : ""));
}

bool TlsClient::accepts(X509_STORE_CTX* chain) const {
  if (X509_verify_cert(chain) != 1) return false;
  if (settings_.thumbprints.empty()) return true;
  // The first one is the server itself, unless it is its own authority.
  const STACK_OF(X509)* certificates = X509_STORE_CTX_get0_chain(chain);
  const int count = sk_X509_num(certificates);
  // With three certificates it compares the second and third; with a single one it starts at that
  // one, since min(1, 0) is 0.
  for (int i = std::min(1, count - 1); i < count; ++i) {
    const std::string thumbprint = thumbprintOf(sk_X509_value(certificates, i));
    if (std::ranges::find(settings_.thumbprints, thumbprint) != settings_.thumbprints.end()) return true;
  }
  X509_STORE_CTX_set_error(chain, X509_V_ERR_APPLICATION_VERIFICATION);
  return false;
}

void TlsClient::expect(const std::string& host, SSL* connection) {
  // Succeeds only for a numeric address. A name is both checked against the certificate and sent
  // to the server, which may choose its certificate by it; that extension takes no addresses.
  if (X509_VERIFY_PARAM_set1_ip_asc(SSL_get0_param(connection), host.c_str()) == 1) return;
  SSL_set1_host(connection, host.c_str());
  SSL_set_tlsext_host_name(connection, host.c_str());
}

std::string TlsClient::refusal(const std::string& host, SSL* connection, unsigned long error) const {
  // The verdict on the server's certificate goes first, as it is the most exact. It is also
  // X509_V_OK when no certificate was seen, so the other causes are still looked at then.
  if (const long result = SSL_get_verify_result(connection); result != X509_V_OK) return reasonOf(result, host);
  if (certificateWasAskedFor_ && settings_.certificate.empty())
    return "the server asks for a client certificate; none is set by \"cert\" (CLIENT_CERT)";
  if (isAboutCertificate(error)) return "the server refuses the client certificate of \"cert\" (CLIENT_CERT)";
  return "";
}
