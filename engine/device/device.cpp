/*
 * Reaches the desktop through SDL, GLib and the list of network interfaces. Clipboard and sleep
 * calls first look whether SDL's video part is running, since they depend on it. A network state
 * or pictures folder set on the object wins over what the machine says.
 */
#include "engine/device/device.h"

#include "engine/base/log.h"

#include <SDL.h>
#include <glib.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <cstring>

std::string Device::clipboard() const {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return ownClipboard_;
  char* text = SDL_GetClipboardText();
  const std::string result = text ? text : "";
  SDL_free(text);
  return result;
}

void Device::setClipboard(const std::string& text) {
  // Kept in any case, so that clipboard() has an answer while video is not running.
  ownClipboard_ = text;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

bool Device::openAddress(const std::string& address) {
  const auto beginsWith = [&](std::string_view scheme) {
    return address.size() > scheme.size() && strncasecmp(address.data(), scheme.data(), scheme.size()) == 0;
  };
  // Unsigned, so that the bytes of UTF-8 letters, 128 and up, don't count as control signs.
  const bool printable = std::none_of(address.begin(), address.end(), [](unsigned char sign) { return sign <= ' ' || sign == 127; });
  if (!printable || !(beginsWith("http://") || beginsWith("https://") || beginsWith("tel:"))) {
    logWarning("an address of this kind is not opened: ", address.substr(0, 100));
    return false;
  }
  return open(address);
}

bool Device::open(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

bool Device::hasNetwork() const {
  if (network_) return *network_;
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return true;  // nobody knows: try
  bool found = false;
  for (const ifaddrs* one = all; one; one = one->ifa_next) {
    // An interface without an address has a null ifa_addr.
    const bool isIp = one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
    const bool isUp = (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING);
    found = found || (isIp && isUp && (loopbackCounts_ || !(one->ifa_flags & IFF_LOOPBACK)));
  }
  freeifaddrs(all);
  return found;
}

std::filesystem::path Device::pictures() const {
  if (!pictures_.empty()) return pictures_;
  // Named by the desktop's settings, in the user's language.
  const char* folder = g_get_user_special_dir(G_USER_DIRECTORY_PICTURES);
  return folder ? folder : std::filesystem::path(g_get_home_dir()) / "Pictures";
}

void Device::allowSleep(bool allowed) {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  allowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}
