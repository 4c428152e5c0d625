// Reads what ships with the client: configuration files, language tables and a few pictures.
//
// A language table is read once and kept until the language changes; so is the fact that there is none.
#pragma once

#include "engine/drawing/picture.h"
#include "session/json/json.h"
#include "shell/root/text_table.h"

#include <functional>
#include <map>
#include <optional>
#include <string>

class QORTool {
public:
  // Where the files of the client itself are found: the name of their bundle.
  static constexpr const char* app = "app";

  // Forgets the tables of the old language and loads "System" and "dirtyWord" in the new one.
  void Install();

  // The table of that name in the player's language. It ships with the client or, when `path` names a folder of
  // bundles, comes in the folder's text bundle. No document if there is none.
  JSON GetLanMsg(const std::string& path, const std::string& type);
  // For what a layout of this bundle says: the bundle's own table or a common one, as its pictures are found.
  JSON tableFor(const std::string& bundle, const std::string& type);
  TextTable texts(const std::string& path, const std::string& type) { return {type, GetLanMsg(path, type)}; }

  // The document "Config/PATH.json"; none if there is no such file.
  JSON GetConfig(const std::string& path) const;
  // The bytes of a bundle that ships with the client; nothing if there is none.
  void GetBundle(const std::string& path, const std::function<void(std::optional<std::string>)>& next) const;

  PicturePtr getDefaultAvatar() const;  // of players without a picture of their own
  PicturePtr getSystemAvatar() const;   // of the system's messages in the chat

private:
  static JSON downloaded(const std::string& path, const std::string& type);

  std::map<std::pair<std::string, std::string>, JSON> LanDic_;  // by folder and name
};
