// What the machine around the client can do: clipboard, web addresses, network, sleep, pictures.
//
// The class itself is the desktop. Tests derive from it, or set the few things that it lets them set.
#pragma once

#include "engine/base/event.h"
#include "engine/device/web_view.h"

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>

class Device {
public:
  virtual ~Device() = default;

  virtual std::string clipboard() const;
  virtual void setClipboard(const std::string& text);

  // Opens an address with the program that the desktop has for it. Only http, https and tel; anything else opens nothing
  // and answers false.
  bool openAddress(const std::string& address);

  virtual WebView& webView() { return noWebView_; }

  // Whether some network is there: an interface is up. The loopback counts when `setLoopbackCounts` says so, for servers
  // on this machine. `setNetwork` overrules what the machine says, until it is called with nothing.
  bool hasNetwork() const;
  void setLoopbackCounts(bool counts) { loopbackCounts_ = counts; }
  void setNetwork(std::optional<bool> present) { network_ = present; }

  virtual void allowSleep(bool allowed);

  // A link has opened the client, or brought it back: the channel that it belongs to, and what is bound to it. Phones
  // have such links.
  Event<const std::string& /*channel*/, const std::string& /*data*/> wokenUp;

  // Where the user keeps pictures. `setPictures` chooses another folder.
  std::filesystem::path pictures() const;
  void setPictures(std::filesystem::path folder) { pictures_ = std::move(folder); }

protected:
  virtual bool open(const std::string& address);

private:
  std::string ownClipboard_;  // where the desktop has none
  WebView noWebView_;
  std::optional<bool> network_;
  std::filesystem::path pictures_;
  bool loopbackCounts_ = false;
};
