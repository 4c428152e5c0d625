/*
 * Serves JSON tables, bundle bytes and avatar pictures from the client's own files, and language
 * tables also from downloaded bundles. Install() and tableFor() go through GetLanMsg() and its
 * cache, while GetConfig() and downloaded() read and parse anew on each call. global().Language
 * has to be set before Install(), since the path of a table is built from it.
 */
#include "shell/root/qor_tool.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/global.h"

void QORTool::Install() {
  // Must come first, or GetLanMsg() would answer with tables of the old language.
  LanDic_.clear();
  global().system_lan_json = texts("", "System");
  global().dirtyWord_json = GetLanMsg("", "dirtyWord");
}

JSON QORTool::GetLanMsg(const std::string& path, const std::string& type) {
  const auto known = LanDic_.find({path, type});
  if (known != LanDic_.end()) return known->second;
  JSON table = GetConfig("Lan/" + global().Language + "/" + type);
  if (!table && !path.empty()) table = downloaded(path, type);
  // A missing table is kept too, so a bundle that arrives after the first request for its table
  // goes unnoticed until Install().
  return LanDic_[{path, type}] = table;
}

JSON QORTool::tableFor(const std::string& bundle, const std::string& type) {
  for (const std::string& place : engine().content().reach(bundle)) {
    if (JSON table = GetLanMsg(place, type)) return table;
  }
  return nullptr;
}

JSON QORTool::downloaded(const std::string& path, const std::string& type) {
  const AssetBundleManager& bundles = *global().ab_manager;
  // The third entry completes the key of a text bundle; a shorter list has no such key.
  if (bundles.Bundles_str.size() < 3) return nullptr;
  const std::string key = path + bundles.Bundles_str[2];
  const BundlePtr common = bundles.common_ab.find(key), bundle = common ? common : bundles.scene_abs.find(key);
  const auto text = bundle ? bundle->read(type + ".json") : std::nullopt;
  return text ? parseDocument(*text) : nullptr;
}

JSON QORTool::GetConfig(const std::string& path) const {
  const auto text = engine().content().read("Config/" + path + ".json", app);
  return text ? parseDocument(*text) : nullptr;
}

// Calls `next` before it returns, with nullopt when there is no file.
void QORTool::GetBundle(const std::string& path, const std::function<void(std::optional<std::string>)>& next) const {
  next(engine().content().read("DefaultBundles/" + path + ".bytes", app));
}

PicturePtr QORTool::getDefaultAvatar() const { return engine().pictures().find("default_avatar", app); }
PicturePtr QORTool::getSystemAvatar() const { return engine().pictures().find("system_avatar", app); }
