/*
 * Builds P-256 keys and X.509 certificates with OpenSSL, hands them around as PEM text, and loads
 * them into TLS contexts. makeIdentity() does the work for authority, server and client, which
 * differ in name, lifetime, signer and extensions. certificatesIn() makes the whole set if the
 * folder doesn't exist, and in either case reads it back from the files. What demand() checks ends
 * in an exception, and the unique_ptr types free the OpenSSL objects on that way out as well.
 */
#include "practice/certificates.h"

#include <openssl/err.h>
#include <openssl/pem.h>
#include <openssl/pkcs12.h>
#include <openssl/rand.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include <memory>
#include <stdexcept>

#include "practice/files.h"
#include "practice/secrets.h"

namespace practice {
namespace {

// In seconds, as X509_gmtime_adj() counts. The longest lifetime here, 3650 days, is 315,360,000 s
// and fits a long of 32 bits.
constexpr long day = 24 * 60 * 60;

// Owns an object of OpenSSL and frees it with the given function.
template <class T, auto Free>
struct Freed {
  void operator()(T* object) const { Free(object); }
};
using Key = std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY, EVP_PKEY_free>>;
using Certificate = std::unique_ptr<X509, Freed<X509, X509_free>>;
using Memory = std::unique_ptr<BIO, Freed<BIO, BIO_free_all>>;
using Package = std::unique_ptr<PKCS12, Freed<PKCS12, PKCS12_free>>;
using Extension = std::unique_ptr<X509_EXTENSION, Freed<X509_EXTENSION, X509_EXTENSION_free>>;

void demand(bool success, const char* what) {
  if (!success) throw std::runtime_error(std::string("certificates: can't ") + what);
}

std::string textOf(const Memory& memory) {
  char* start = nullptr;
  const long length = BIO_get_mem_data(memory.get(), &start);
  // The BIO keeps its buffer, so the text is copied out. The length has to be given, because a
  // PKCS #12 package is binary and may contain zero bytes.
  return std::string(start, length);
}

// The BIO reads from the text itself and doesn't copy it, so the text must outlive the BIO.
Memory memoryWith(const std::string& text) { return Memory(BIO_new_mem_buf(text.data(), int(text.size()))); }

Key keyOf(const Identity& identity) {
  // The temporary BIO lives until the end of this statement, which is long enough, as the key that
  // was read doesn't refer to it.
  Key key(PEM_read_bio_PrivateKey(memoryWith(identity.key).get(), nullptr, nullptr, nullptr));
  demand(key != nullptr, "read a private key");
  return key;
}

Certificate certificateOf(const std::string& text) {
  Certificate certificate(PEM_read_bio_X509(memoryWith(text).get(), nullptr, nullptr, nullptr));
  demand(certificate != nullptr, "read a certificate");
  return certificate;
}

Identity identityOf(const Certificate& certificate, const Key& key) {
  const Memory certificateText(BIO_new(BIO_s_mem())), keyText(BIO_new(BIO_s_mem()));
  demand(PEM_write_bio_X509(certificateText.get(), certificate.get()) == 1, "write a certificate");
  // No cipher is given, so the key is written unencrypted and keyOf() can read it without a
  // password.
  demand(PEM_write_bio_PrivateKey(keyText.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr) == 1,
         "write a private key");
  return {textOf(certificateText), textOf(keyText)};
}

void addExtension(X509* certificate, X509* issuer, int kind, const std::string& value) {
  X509V3_CTX context;
  // The context names both certificates, because values such as "hash" and "keyid" are computed
  // from them.
  X509V3_set_ctx(&context, issuer, certificate, nullptr, nullptr, 0);
  const Extension extension(X509V3_EXT_conf_nid(nullptr, &context, kind, value.c_str()));
  // X509_add_ext() adds a copy, so the extension made here is still freed here. The -1 appends it
  // after the others.
  demand(extension && X509_add_ext(certificate, extension.get(), -1) == 1, "add an extension to a certificate");
}

using Extensions = std::vector<std::pair<int, std::string>>;

// Makes a key and a certificate for it, signed by the authority or, without one, by itself.
Identity makeIdentity(const std::string& name, const Identity* authority, int daysFromNow,
                      const Extensions& extensions) {
  const Key key(EVP_EC_gen("P-256"));
  const Certificate certificate(X509_new());
  demand(key && certificate, "make a key");
  X509* made = certificate.get();

  const Certificate issuer = authority ? certificateOf(authority->certificate) : nullptr;
  const Key issuerKey = authority ? keyOf(*authority) : nullptr;
  // Without an authority the new certificate is its own signer: the issuer's name and key
  // identifier are then taken from itself, and its own key signs.
  X509* signer = issuer ? issuer.get() : made;

  X509_set_version(made, X509_VERSION_3);
  uint64_t serial = 0;
  demand(RAND_bytes(reinterpret_cast<unsigned char*>(&serial), sizeof serial) == 1, "make a serial number");
  // The shift clears the top bit. With it set, the number would need a ninth byte in DER to stay
  // positive.
  ASN1_INTEGER_set_uint64(X509_get_serialNumber(made), serial >> 1);
  // The start lies a day before now, or a day before the end if that has passed: for -2 days the
  // certificate runs from three days ago to two days ago. The spare day also helps peers whose
  // clocks are slow.
  X509_gmtime_adj(X509_getm_notBefore(made), day * (std::min(daysFromNow, 0) - 1));
  X509_gmtime_adj(X509_getm_notAfter(made), day * daysFromNow);
  X509_set_pubkey(made, key.get());
  X509_NAME_add_entry_by_txt(X509_get_subject_name(made), "CN", MBSTRING_UTF8,
                             reinterpret_cast<const unsigned char*>(name.c_str()), -1, -1, 0);
  X509_set_issuer_name(made, X509_get_subject_name(signer));
  // "hash" is computed from the public key, so the key must be set by now. "keyid" then refers to
  // the signer's identifier, which for a self-signed certificate is the one added here.
  addExtension(made, signer, NID_subject_key_identifier, "hash");
  addExtension(made, signer, NID_authority_key_identifier, "keyid");
  for (const auto& [kind, value] : extensions) addExtension(made, signer, kind, value);
  // The signature covers all the fields above, so nothing may be changed after it. X509_sign()
  // returns the signature's length, hence the test for more than 0.
  demand(X509_sign(made, issuerKey ? issuerKey.get() : key.get(), EVP_sha256()) > 0, "sign a certificate");
  return identityOf(certificate, key);
}

std::string alternativeNames(const std::vector<std::string>& hosts) {
  std::string names;
  for (const std::string& host : hosts) {
    const bool isAddress = host.find_first_not_of("0123456789.") == std::string::npos || host.find(':') != host.npos;
    names += (names.empty() ? "" : ",") + std::string(isAddress ? "IP:" : "DNS:") + host;
  }
  return names;
}

void makeCertificates(const std::filesystem::path& folder) {
  const Identity authority = makeAuthority("Practice authority");
  const Identity server = makeServerIdentity(authority);
  const std::string password = randomText();
  writeFile(folder / "authority.pem", authority.certificate);
  writeFile(folder / "authority.key", authority.key);
  writeFile(folder / "server.pem", server.certificate);
  writeFile(folder / "server.key", server.key);
  // The client's key is stored only inside this package, and the password next to it lets
  // certificatesIn() hand out both.
  writeFile(folder / "client.p12", packed(makeClientIdentity(authority), password));
  writeFile(folder / "client.password", password);
}

}  // namespace

// CA:TRUE and keyCertSign are what allow it to sign others. "critical" obliges a verifier that
// doesn't know an extension to refuse the certificate.
Identity makeAuthority(const std::string& name) {
  return makeIdentity(name, nullptr, 3650,
                      {{NID_basic_constraints, "critical,CA:TRUE"}, {NID_key_usage, "critical,keyCertSign,cRLSign"}});
}

// The list of hosts must not be empty, as the first one becomes the common name. All of them, the
// first too, go into the alternative names, where TLS clients look for the host.
Identity makeServerIdentity(const Identity& authority, const ServerWish& wish) {
  return makeIdentity(wish.hosts.front(), &authority, wish.daysFromNow,
                      {{NID_subject_alt_name, alternativeNames(wish.hosts)},
                       {NID_key_usage, "critical,digitalSignature"},
                       {NID_ext_key_usage, "serverAuth"}});
}

Identity makeClientIdentity(const Identity& authority) {
  return makeIdentity("Practice client", &authority, 3650,
                      {{NID_key_usage, "critical,digitalSignature"}, {NID_ext_key_usage, "clientAuth"}});
}

std::string packed(const Identity& identity, const std::string& password) {
  // The zeros choose OpenSSL's defaults for ciphers and iterations, and the null pointer means
  // that no further certificates are packed.
  const Package package(PKCS12_create(password.c_str(), "client", keyOf(identity).get(),
                                      certificateOf(identity.certificate).get(), nullptr, 0, 0, 0, 0, 0));
  const Memory memory(BIO_new(BIO_s_mem()));
  demand(package && i2d_PKCS12_bio(memory.get(), package.get()) == 1, "pack the client's certificate");
  return textOf(memory);
}

std::string thumbprint(const std::string& certificate) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned length = 0;
  // The digest is taken over the DER form, so line breaks in the PEM text don't matter. It has 32
  // bytes, which makes 64 hex digits.
  demand(X509_digest(certificateOf(certificate).get(), EVP_sha256(), digest, &length) == 1, "compute a thumbprint");
  return hexDigits({digest, length});
}

Certificates certificatesIn(const std::filesystem::path& folder) {
  // Only the folder is tested. If it exists but lacks a file, nothing is made again and read()
  // throws.
  if (!std::filesystem::exists(folder)) {
    // Made under another name first: a service that starts at the same moment sees all of the files or none.
    const std::filesystem::path draft = folder.string() + "." + randomText();
    std::filesystem::create_directories(draft);
    makeCertificates(draft);
    std::error_code lostTheRace;
    // Renaming onto a folder that has files in it fails, and the error code keeps that from
    // throwing. The loser drops its draft and goes on to read the winner's files.
    std::filesystem::rename(draft, folder, lostTheRace);
    if (lostTheRace) std::filesystem::remove_all(draft);
  }
  const auto read = [&](const char* name) {
    const auto content = readFile(folder / name);
    if (!content) throw std::runtime_error("certificates: can't read " + (folder / name).string());
    return *content;
  };
  return {{read("authority.pem"), read("authority.key")},
          {read("server.pem"), read("server.key")},
          folder / "authority.pem",
          folder / "client.p12",
          read("client.password")};
}

void show(const Identity& identity, SSL_CTX* context) {
  SSL_CTX_set_min_proto_version(context, TLS1_2_VERSION);
  // With neither cache nor tickets, sessions aren't resumed and each connection goes through a
  // full handshake.
  SSL_CTX_set_session_cache_mode(context, SSL_SESS_CACHE_OFF);
  SSL_CTX_set_options(context, SSL_OP_NO_TICKET);
  // The context takes its own reference to both objects, so the temporaries may go. With the
  // certificate loaded first, a key that doesn't match it is refused.
  demand(SSL_CTX_use_certificate(context, certificateOf(identity.certificate).get()) == 1, "use a certificate");
  demand(SSL_CTX_use_PrivateKey(context, keyOf(identity).get()) == 1, "use a private key");
}

void demandClientsOf(const Identity& authority, SSL_CTX* context) {
  const Certificate accepted = certificateOf(authority.certificate);
  // The store is what client certificates are verified against, while the list in the next line
  // only tells clients which authority is accepted.
  X509_STORE_add_cert(SSL_CTX_get_cert_store(context), accepted.get());
  SSL_CTX_add_client_CA(context, accepted.get());
  // SSL_VERIFY_PEER alone would let a client without any certificate through; the second flag ends
  // that handshake.
  SSL_CTX_set_verify(context, SSL_VERIFY_PEER | SSL_VERIFY_FAIL_IF_NO_PEER_CERT, nullptr);
}

}  // namespace practice
