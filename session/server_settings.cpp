/*
 * Fills the settings from the configuration and the environment. Two helpers look each one up, as
 * a text or as a list, and in both a variable that is set wins, even when it is empty. A connector
 * that cannot be parsed is logged, and reading goes on.
 */
#include "session/server_settings.h"

#include <cstdlib>
#include <sstream>

#include "engine/base/log.h"

namespace {

std::string textOf(const JSON& app, const char* name, const char* variable) {
  if (const char* value = std::getenv(variable)) return value;
  const JSON::Value& member = app[name];
  return member.exist() ? member.str() : "";
}

std::vector<std::string> listOf(const JSON& app, const char* name, const char* variable) {
  std::vector<std::string> list;
  // An array counts only while the variable is unset. Otherwise the text is split at its commas
  // and empty parts are dropped: "a,,b" gives a and b.
  if (!std::getenv(variable) && app[name].isArray()) {
    for (const auto& [_, value] : app[name]) list.push_back(value.str());
    return list;
  }
  std::istringstream parts(textOf(app, name, variable));
  for (std::string part; std::getline(parts, part, ',');) {
    if (!part.empty()) list.push_back(part);
  }
  return list;
}

}  // namespace

ServerSettings readServerSettings(const JSON& app) {
  ServerSettings settings;
  settings.gates = listOf(app, "gates", "CLIENT_GATES");
  const std::string connector = textOf(app, "connector", "CLIENT_CONNECTOR");
  settings.connector = parseServerAddress(connector);
  // Without a connector the host is empty too, which is no error.
  if (!connector.empty() && settings.connector.host.empty())
    logError("\"connector\" (CLIENT_CONNECTOR) is not HOST:PORT: ", connector);
  settings.social = textOf(app, "social", "CLIENT_SOCIAL");
  settings.billing = textOf(app, "billing", "CLIENT_BILLING");
  settings.tls.authorities = textOf(app, "ca", "CLIENT_CA");
  settings.tls.thumbprints = listOf(app, "thumbprints", "CLIENT_THUMBPRINTS");
  settings.tls.certificate = textOf(app, "cert", "CLIENT_CERT");
  settings.tls.certificatePassword = textOf(app, "certPassword", "CLIENT_CERT_PASSWORD");
  return settings;
}
