/*
 * Keeps the bundles on the device in step with the server's list and loads those that a scene
 * needs. CheckBundles comes first: it settles the folder, the names of the bundles and the list,
 * and fills cacheSize_dic, by which a file counts as current. LoadSceneBundles then starts one
 * provide() routine for each bundle and a finishScene() that waits for them all; they share a
 * SceneLoad. takeSceneBundles finally moves the result into scene_abs.
 */
#include "shell/bundles/asset_bundle_manager.h"

#include "engine/base/log.h"
#include "engine/base/read_file.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/lockstep.h"
#include "engine/time/random.h"
#include "session/facade/qor.h"
#include "session/web/downloader.h"
#include "session/web/web_server.h"
#include "shell/bundles/bundle_lists.h"
#include "shell/bundles/hash_list.h"
#include "shell/bundles/scrambling.h"
#include "shell/root/global.h"

#include <future>

namespace fs = std::filesystem;

namespace {

constexpr const char* listName = "AssetFileHash.json";

float megabytes(std::int64_t bytes) { return static_cast<float>(static_cast<double>(bytes) / 1'048'576); }

// Ends a download with the routine that waits for it.
struct DownloadGuard {
  Download download;
  // The callbacks given to the downloader refer to locals of the routine. A guard declared after
  // those locals goes before them, also when the routine's frame is destroyed in the middle of a
  // wait.
  ~DownloadGuard() { download.cancel(); }
};

std::string keptList() { return "AssetFileHash" + global().Language; }  // the setting that holds it

double now() { return engine().clock().realTime(); }

}  // namespace

void AssetBundleManager::setDefaultGameID(const std::string& gameID) {
  if (isSafeName(gameID)) defaultGameID_ = gameID;
  else logWarning("\"", gameID, "\" can't be the default game");
}

// ---- the list

void AssetBundleManager::CheckBundles(std::function<void(int, const JSON&)> callback) {
  // An earlier check has to end before the fields are set anew, or it would go on filling
  // cacheSize_dic from its own list.
  checking_.stop();
  cacheSize_dic.clear();
  dataPath_ = engine().dataFolder() / "assetbundle" / global().Language;
  for (const std::string& folder : {std::string("common"), std::string("lobby"), defaultGameID_}) {
    std::error_code error;
    fs::create_directories(dataPath_ / folder, error);
    if (error) logWarning((dataPath_ / folder).string(), ": ", error.message());
  }
  const auto filled = [](const auto& names) {
    std::vector<std::string> result;
    for (const char* name : names) result.push_back(withFamilyKey(name, global().Language, global().Quality));
    return result;
  };
  defaultBundles_str = filled(oriDefaultBundles_str);
  Bundles_str = filled(oriBundles_str);
  checking_ = engine().routines().run(*this, check(std::move(callback)));
}

Routine AssetBundleManager::check(std::function<void(int, const JSON&)> callback) {
  std::string text;
  co_await fetchList(text);
  const JSON list = readHashList(text);
  // Without a list nothing is deleted, but cacheSize_dic stays empty, so no bundle counts as
  // stored.
  if (!list) {
    callback(-1, nullptr);
    co_return;
  }
  const JSON before = JSON::Parse(engine().settings().text(keptList()));
  const bool outdated = reconcile(list, before);
  // Only now: a client that is killed meanwhile must not take old files for new ones.
  engine().settings().set(keptList(), list.ToString());
  cacheAssetHashJSON_ = list;
  callback(outdated || !before ? 1 : 0, list);
}

// The result comes through text, which stays empty when no source answers. A bundleURL that is
// already known is the only one asked. Otherwise the mirrors take turns, then the backup, and the
// one that answers becomes bundleURL, from which address() builds the addresses of the bundles.
Routine AssetBundleManager::fetchList(std::string& text) {
  const Ref<WebServer> servers(*global().QOR->webserver);
  const std::string version = global().version + "/", forLanguage = version + global().Language + "/" + listName;
  if (!servers->bundleURL.empty()) {
    co_await fetchListFrom(servers->bundleURL + forLanguage, text);
    co_return;
  }
  const std::vector<std::string> mirrors = servers->keepBundleURL;
  const int count = static_cast<int>(mirrors.size()), first = engine().random().whole(0, count);
  if (mirrors.empty()) co_return;
  std::string answering;
  for (int i = 0; i < count && text.empty(); ++i) {
    // With three mirrors and a first of 2 the order is 2, 0, 1, so clients spread over the mirrors
    // and still try each of them.
    answering = mirrors[static_cast<std::size_t>((first + i) % count)];
    co_await fetchListFrom(answering + version + listName, text);
  }
  // The reference is tested again because the server object may have gone during the waits.
  if (text.empty() && servers && !servers->backupBundleURL.empty()) {
    answering = servers->backupBundleURL;
    logInfo("FileHash: ", answering + forLanguage);
    co_await fetchListFrom(answering + forLanguage, text);
  }
  if (!text.empty() && servers) servers->bundleURL = answering;
}

Routine AssetBundleManager::fetchListFrom(std::string address, std::string& text) {
  // The outer optional tells whether the downloader has answered, the inner one whether it brought
  // a text. So a failure ends the wait at once, and only silence lasts until patience runs out.
  std::optional<std::optional<std::string>> answer;
  const auto take = [&](const std::optional<std::string>& got) { answer = got; };
  const DownloadGuard guard{global().downloader->text(*this, address, take)};
  const auto ended = [&, end = now() + patience] { return answer || now() > end; };
  co_await until(ended);
  if (answer) text = answer->value_or("");
}

// Compares list with list and doesn't work out a hash: a file stays if hash and size are the same
// in both and it is still on the disk. With 2097152 bytes in both lists it is noted as 2 MB. Files
// that the new list doesn't name are left alone.
bool AssetBundleManager::reconcile(const JSON& list, const JSON& before) {
  bool outdated = false;
  for (const auto& [folder, files] : list) {
    for (const auto& [file, value] : files) {
      const std::string key = folder + "/" + file;
      const auto entry = hashEntry(list, key);
      std::error_code error;
      if (entry && entry == hashEntry(before, key) && fs::exists(dataPath_ / key, error)) {
        cacheSize_dic[key] = megabytes(entry->size);
      } else {
        fs::remove(dataPath_ / key, error);
        outdated = true;
      }
    }
  }
  return outdated;
}

// ---- one bundle

RoutineRun AssetBundleManager::LoadOneBundle(const std::string& key, bool needLoad, TakeBundle callback,
                                             Progress progress) {
  return engine().routines().run(*this, provide(key, needLoad, std::move(callback), std::move(progress)));
}

// The parameters are values because the routine goes on after LoadOneBundle has returned. Unless
// it is stopped, it calls back once, also after a failure; the bundle is then null, as it is
// without needLoad.
Routine AssetBundleManager::provide(std::string key, bool needLoad, TakeBundle callback, Progress progress) {
  BundlePtr bundle;
  bool downloaded = false;
  if (isStored(key) && needLoad) co_await open(key, bundle, true);
  // A stored file that is no bundle, or holds a damaged file, is fetched anew. What comes then is taken as it is.
  if (!isStored(key) || (needLoad && !bundle)) {
    // The size entry goes too, so a download that fails leaves the bundle marked as missing.
    forget(key);
    downloaded = true;
    bool stored = false;
    co_await download(key, progress, stored);
    if (stored && needLoad) co_await open(key, bundle, false);
    // A new file that can't be opened is deleted as well; checkRedownloadSize then counts it as
    // missing, and the next request goes straight to the download.
    if (stored && needLoad && !bundle) forget(key);
  }
  callback(key, bundle, downloaded);
}

Routine AssetBundleManager::download(std::string key, Progress progress, bool& stored) {
  const auto entry = hashEntry(cacheAssetHashJSON_, key);
  // The size is the divisor in fraction(), so it has to be above 0.
  if (!entry || entry->size <= 0) {
    logWarning("the server has no bundle \"", key, "\"");
    co_return;
  }
  std::optional<Downloader::FileEnd> end;
  const auto finish = [&](Downloader::FileEnd how) { end = how; };
  const DownloadGuard guard{global().downloader->file(*this, address(key), dataPath_ / key, entry->size, finish)};
  const auto fraction = [&] {
    return static_cast<float>(static_cast<double>(guard.download.received()) / static_cast<double>(entry->size));
  };
  double checked = now();
  float before = 0;
  while (!end) {
    co_await nextFrame();
    // Nothing is reported after the end: for a scene the final 1 comes from the take callback in
    // loadAll, once the bundle is open.
    if (progress && !end) progress(key, fraction(), true);
    if (now() - checked < patience) continue;
    // In each stretch of patience the download has to gain more than a thousandth of the file:
    // from 0.3 to 0.3005 counts as stopped, from 0.3 to 0.31 goes on. One that has all its bytes
    // and is only waiting for its end isn't given up. Returning here leaves stored false, and the
    // guard cancels the download.
    if (fraction() - before <= 0.001f && fraction() < 1) {
      logWarning("the download of \"", key, "\" has stopped at ", fraction());
      co_return;
    }
    checked = now();
    before = fraction();
  }
  stored = end == Downloader::FileEnd::Stored;
  // A size that differs hints at a newer list on the server; finishScene looks for these keys and
  // fetches the list again.
  if (end == Downloader::FileEnd::OtherSize) unlisted_.insert(key);
  if (!stored) co_return;
  logInfo("Download Success: ", key);
  cacheSize_dic[key] = megabytes(entry->size);
}

// Reading and unscrambling take longer than a frame, so another thread does it.
Routine AssetBundleManager::open(std::string key, BundlePtr& bundle, bool mustBeWhole) const {
  // The thread works on copies of the path and the key and touches no field of the manager, which
  // the engine goes on using meanwhile.
  const auto work = [path = dataPath_ / key, key, mustBeWhole]() -> BundlePtr {
    std::string bytes = readFile(path).value_or("");
    Decrypt(bytes);
    BundlePtr made = Bundle::fromMemory(std::move(bytes), key);
    const auto isWhole = [&](const std::string& file) { return made->read(file).has_value(); };
    // The test for null has to come first, as isWhole reads through the pointer. Reading every
    // file finds damage now, while the bundle can still be fetched anew.
    if (made && mustBeWhole && !std::ranges::all_of(made->files(), isWhole)) return nullptr;
    return made;
  };
  // The destructor of a future from std::async waits for its thread, so ending the routine early
  // can block until the file has been read.
  std::future<BundlePtr> opened = std::async(std::launch::async, work);
  while (!Lead::isReady(opened)) co_await nextFrame();
  bundle = opened.get();
}

bool AssetBundleManager::isStored(const std::string& key) const {
  std::error_code error;
  // Both tests count: the entry tells that the file matches the list, the look at the disk that
  // nobody has deleted it since.
  return cacheSize_dic.contains(key) && fs::exists(dataPath_ / key, error);
}

void AssetBundleManager::forget(const std::string& key) {
  std::error_code error;
  fs::remove(dataPath_ / key, error);
  cacheSize_dic.erase(key);
}

std::string AssetBundleManager::address(const std::string& key) const {
  return global().QOR->webserver->bundleURL + global().version + "/" + global().Language + "/" + key;
}

// ---- the bundles of a scene

void AssetBundleManager::LoadSceneBundles(const std::string& scene, std::function<void(int)> callback,
                                          SceneProgress progress) {
  // There is one scene load at a time; the routines of an earlier one are stopped, so its callback
  // doesn't come any more.
  dropSceneBundles();
  if (!isSafeName(scene)) {
    logWarning("no scene can be named \"", scene, "\"");
    // This answer comes before the function returns, all others later from finishScene.
    callback(1);
    return;
  }
  std::error_code error;
  if (!dataPath_.empty()) fs::create_directories(dataPath_ / scene, error);  // it is known from the first check on
  sceneLoad_ = std::make_shared<SceneLoad>(SceneLoad{.scene = scene, .progress = std::move(progress)});
  loadAll(sceneLoad_);
  sceneLoad_->runs.push_back(engine().routines().run(*this, finishScene(sceneLoad_, std::move(callback))));
}

// Runs a second time for the same load when finishScene has found a newer list. So it resets the
// results and the fractions, and bundles that are still current are opened again from the device.
void AssetBundleManager::loadAll(const std::shared_ptr<SceneLoad>& load) {
  load->failed = false;
  load->bundles.clear();
  for (const std::string& file : Bundles_str) load->fractions[load->scene + file] = 0;
  // The full count is set before the first routine starts, so that an early callback can't bring
  // it to 0 too soon.
  load->open = static_cast<int>(load->fractions.size());

  const auto report = [load](const std::string& key, float fraction, bool downloading) {
    load->fractions[key] = fraction;
    float sum = 0;
    // Each bundle weighs the same, whatever its size: fractions of 1, 0.5 and 0 give 0.5 for the
    // scene.
    for (const auto& [name, one] : load->fractions) sum += one;
    load->progress(load->scene, sum / static_cast<float>(load->fractions.size()), downloading);
  };
  const auto take = [load, report](const std::string& key, const BundlePtr& bundle, bool downloaded) {
    // A failed bundle is counted down too, or finishScene would wait for ever.
    --load->open;
    load->failed |= !bundle;
    if (!bundle) return;
    load->bundles[key] = bundle;
    report(key, 1, downloaded);
  };
  // The callbacks only assign to keys that are already in the map, so they can't upset this loop
  // over it.
  for (const auto& [key, fraction] : load->fractions) load->runs.push_back(LoadOneBundle(key, true, take, report));
}

Routine AssetBundleManager::finishScene(std::shared_ptr<SceneLoad> load, std::function<void(int)> callback) {
  while (load->open > 0) co_await seconds(0.5);
  const auto isOf = [&](const std::string& key) { return load->fractions.contains(key); };
  // The keys of this load are taken out before the list is renewed, and there is one new attempt.
  // If a size differs again, its key stays in the set for a later load.
  if (std::erase_if(unlisted_, isOf) > 0) {
    bool changed = false;
    co_await renewList(load->scene, changed);
    if (changed) loadAll(load);
    while (load->open > 0) co_await seconds(0.5);
  }
  callback(load->failed ? 1 : 0);
}

// Takes over the entries of one folder alone: the files of others are still compared with the old ones at the next
// start.
Routine AssetBundleManager::renewList(std::string folder, bool& changed) {
  std::string text;
  co_await fetchList(text);
  const JSON list = readHashList(text);
  // Without a new list, or without this folder in it, everything stays as it was and the scene
  // isn't loaded again.
  if (!list.has(folder)) co_return;
  for (const auto& [file, value] : list[folder]) {
    const std::string key = folder + "/" + file;
    if (hashEntry(list, key) == hashEntry(cacheAssetHashJSON_, key)) continue;
    // With its file gone, the bundle no longer passes isStored, so the second loadAll downloads
    // it; unchanged ones are merely opened.
    forget(key);
    changed = true;
  }
  // The old entries are needed for the comparison above, so they are replaced after it. The list
  // is saved last, when the outdated files are gone, for the same reason as in check().
  cacheAssetHashJSON_.Set(folder, list[folder].json());
  engine().settings().set(keptList(), cacheAssetHashJSON_.ToString());
}

bool AssetBundleManager::hasSceneFile(const std::string& path) const {
  // False again after takeSceneBundles or dropSceneBundles, as both let go of the load.
  return sceneLoad_ && std::any_of(sceneLoad_->bundles.begin(), sceneLoad_->bundles.end(),
                                   [&](const auto& entry) { return entry.second->has(path); });
}

void AssetBundleManager::takeSceneBundles() {
  // To be called after the load has called back: a bundle that finishes later doesn't reach
  // scene_abs.
  const auto load = std::exchange(sceneLoad_, nullptr);
  if (!load) return;
  scene_abs.clear();
  for (const auto& [key, bundle] : load->bundles) scene_abs.put(key, bundle);
}

void AssetBundleManager::dropSceneBundles() {
  const auto load = std::exchange(sceneLoad_, nullptr);
  if (!load) return;
  for (RoutineRun& run : load->runs) run.stop();
}

// ---- what is on the device

float AssetBundleManager::checkRedownloadSize(const std::string& scene) const {
  const std::string folder = bundleFolder(scene);
  std::vector<std::string> keys = folder == "common" ? defaultBundles_str : Bundles_str;
  if (folder != "common") {
    for (std::string& key : keys) key.insert(0, folder);
  }
  // One missing bundle is enough to count them all: 5 MB on the device and 3 MB missing give 8.
  // Before the first CheckBundles there are no names, and the answer is 0.
  if (std::all_of(keys.begin(), keys.end(), [&](const auto& key) { return cacheSize_dic.contains(key); })) return 0;
  std::int64_t bytes = 0;
  for (const std::string& key : keys) {
    logInfo(">>>> ", key.substr(key.find('/') + 1));
    if (const auto entry = hashEntry(cacheAssetHashJSON_, key)) bytes += entry->size;
  }
  return megabytes(bytes);
}

void AssetBundleManager::deleteBundle(const std::string& gameID) {
  if (!isSafeName(gameID)) return;
  for (const std::string& file : Bundles_str) forget(gameID + file);
}

void AssetBundleManager::releaseCommonBundle() {
  // The routines end first, since one that went on could fill again what is cleared below.
  engine().routines().stopAllOf(*this);
  dropSceneBundles();
  common_ab.clear();
  scene_abs.clear();
  cacheSize_dic.clear();
}
