// The content that comes by download: most screens, pictures and texts.
//
// A bundle is known by its key, FOLDER/FILE: "common/screens", "lobby/text.vi-vn-hd". The server's list of bundles
// tells which of those on the device are still current; the others are fetched when they are needed, and kept in a
// folder for each language. Two sets of them are loaded: the common ones for the whole run, and those of the present
// scene.
//
// The scene "Auth" checks the list and loads the common bundles; from then on the scene loader loads each scene's.
#pragma once

#include "engine/base/ref.h"
#include "engine/time/routine.h"
#include "session/json/json.h"
#include "shell/bundles/bundle_set.h"

#include <filesystem>
#include <functional>
#include <set>
#include <vector>

class AssetBundleManager : public Tracked {
public:
  static constexpr double patience = 20;  // seconds: for the list, and for a download that doesn't move

  // The game whose bundles are fetched together with those of the lobby. The name may come from a server.
  const std::string& defaultGameID() const { return defaultGameID_; }
  void setDefaultGameID(const std::string& gameID);

  // Files of each common bundle and of each scene: "common/text.vi-vn-hd", "/text.vi-vn-hd". Set by `CheckBundles`.
  std::vector<std::string> defaultBundles_str, Bundles_str;

  BundleSet common_ab{Sharing::Common};
  BundleSet scene_abs{Sharing::Own};

  // Sizes in MB of the bundles that are on the device and current.
  std::map<std::string, float> cacheSize_dic;

  // Fetches the server's list and deletes what is outdated. Gives -1 when there is no list, 1 when something has to be
  // downloaded, and 0 when all that it names is there.
  void CheckBundles(std::function<void(int code, const JSON& list)> callback);

  // Provides the bundles of a scene, named in lower case. The scene on screen keeps its own until `takeSceneBundles`.
  // If the server has got new ones since its list was fetched, they are loaded by the new list.
  using SceneProgress = std::function<void(const std::string& scene, float fraction, bool needDownload)>;
  void LoadSceneBundles(const std::string& scene, std::function<void(int err)> callback, SceneProgress progress);
  // Whether one of the bundles that were loaded last for a scene holds a file.
  bool hasSceneFile(const std::string& path) const;
  // Puts the bundles that were loaded last in the place of the old scene's, which must be gone.
  void takeSceneBundles();
  // Ends a load that is under way, without a word, or forgets what it has loaded. Finished downloads stay on the
  // device.
  void dropSceneBundles();

  // Provides one bundle. Without `needLoad` it is only stored on the device, and the callback gets none.
  using TakeBundle = std::function<void(const std::string& key, const BundlePtr& bundle, bool downloaded)>;
  using Progress = std::function<void(const std::string& key, float fraction, bool downloading)>;
  RoutineRun LoadOneBundle(const std::string& key, bool needLoad, TakeBundle callback, Progress progress = {});

  // MB to fetch before a scene can open, or "common"; 0 when all of it is there. Else it counts all bundles of the
  // scene.
  float checkRedownloadSize(const std::string& scene) const;
  // Deletes the bundles of a game from the device.
  void deleteBundle(const std::string& gameID);
  // Unloads everything and ends what is under way, without a word: the language has changed.
  void releaseCommonBundle();

private:
  struct SceneLoad {
    std::string scene;
    SceneProgress progress;
    std::map<std::string, float> fractions;  // by key
    int open = 0;                            // bundles that aren't finished
    bool failed = false;
    Bundles bundles;
    std::vector<RoutineRun> runs;
  };

  Routine check(std::function<void(int, const JSON&)> callback);
  Routine fetchList(std::string& text);
  Routine fetchListFrom(std::string address, std::string& text);
  bool reconcile(const JSON& list, const JSON& before);

  Routine provide(std::string key, bool needLoad, TakeBundle callback, Progress progress);
  Routine download(std::string key, Progress progress, bool& stored);
  Routine open(std::string key, BundlePtr& bundle, bool mustBeWhole) const;
  void loadAll(const std::shared_ptr<SceneLoad>& load);
  Routine finishScene(std::shared_ptr<SceneLoad> load, std::function<void(int)> callback);
  Routine renewList(std::string folder, bool& changed);

  bool isStored(const std::string& key) const;
  void forget(const std::string& key);
  std::string address(const std::string& key) const;

  std::string defaultGameID_ = "1000";
  std::filesystem::path dataPath_;
  JSON cacheAssetHashJSON_ = nullptr;
  RoutineRun checking_;
  std::shared_ptr<SceneLoad> sceneLoad_;
  std::set<std::string> unlisted_;  // files of other sizes than the list names
};
