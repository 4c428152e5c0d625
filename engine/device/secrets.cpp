#include "engine/device/secrets.h"

#include "engine/base/log.h"

#include <libsecret/secret.h>

namespace {

const SecretSchema& schema() {
  static const SecretSchema known = [] {
    SecretSchema made{};
    made.name = "client.login";
    made.flags = SECRET_SCHEMA_NONE;
    made.attributes[0] = {"installation", SECRET_SCHEMA_ATTRIBUTE_STRING};
    made.attributes[1] = {"key", SECRET_SCHEMA_ATTRIBUTE_STRING};
    return made;
  }();
  return known;
}

struct FreeError {
  void operator()(GError* error) const { g_error_free(error); }
};
using Error = std::unique_ptr<GError, FreeError>;

}  // namespace

void Secrets::giveUp(const char* reason) const {
  logWarning("no protected storage (", reason, "): logins are remembered for this run only");
  installation_.clear();
}

std::string Secrets::get(const std::string& key) const {
  const auto known = inMemory_.find(key);
  if (known != inMemory_.end()) return known->second;
  if (!areLasting()) return "";
  GError* failed = nullptr;
  gchar* stored = secret_password_lookup_sync(&schema(), nullptr, &failed, "installation", installation_.c_str(), "key",
                                              key.c_str(), nullptr);
  const Error error(failed);
  if (error) giveUp(error->message);
  const std::string value = stored ? stored : "";
  secret_password_free(stored);
  return inMemory_[key] = value;
}

void Secrets::set(const std::string& key, const std::string& value) {
  inMemory_[key] = value;
  if (!areLasting()) return;
  GError* failed = nullptr;
  secret_password_store_sync(&schema(), SECRET_COLLECTION_DEFAULT, "Game client login", value.c_str(), nullptr, &failed,
                             "installation", installation_.c_str(), "key", key.c_str(), nullptr);
  const Error error(failed);
  if (error) giveUp(error->message);
}

void Secrets::remove(const std::string& key) {
  inMemory_[key] = "";
  if (!areLasting()) return;
  GError* failed = nullptr;
  secret_password_clear_sync(&schema(), nullptr, &failed, "installation", installation_.c_str(), "key", key.c_str(), nullptr);
  const Error error(failed);
  if (error) giveUp(error->message);
}
