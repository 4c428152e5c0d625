// Changes scenes. Nothing else does.
//
//   SceneLoader::Load("Lobby", {{"window", "mail"}});
//
// Loads wait in a queue and run one after another. Each fetches and loads the bundles of its scene behind the loading
// screen, lets the old scene go, builds the new one from the layout of its name and waits until that has prepared
// itself. When that can't be done, the player lands in the lobby. If that is what can't be loaded, or nobody has logged
// in yet, the session ends and he lands in the scene "Auth".
#pragma once

#include "engine/base/event.h"
#include "engine/nodes/component.h"
#include "session/json/json.h"

#include <deque>
#include <string>

// Scenes that the client knows by name. All others are games, named by the game catalogue.
struct SceneConfig {
  static constexpr const char* BOOT = "Boot";
  static constexpr const char* AUTH = "Auth";
  static constexpr const char* LOBBY = "Lobby";
};

class SceneLoader : public Component {
public:
  enum class STATE { IDLE, PRELOAD, LOAD, PREPARE };

  // Decides about a load at the last moment: it gives the load up, or sends it on with other data, or to another scene
  // whose content is there already. It may take its time, but has to answer.
  using Reply = std::function<void(bool error, const std::string& target, const JSON& newArg)>;
  using Preload = std::function<void(const Reply& reply)>;

  // Hears once what has become of a load: true when the scenes change, false when it was given up or can't be carried
  // out. Then it may send the player elsewhere by a load of its own. The end of a session tells nobody.
  using Outcome = std::function<void(bool changes)>;

  // With `isskip` the change comes at once, without loading screen and bundles.
  static void Load(const std::string& name, bool isskip = false) { Load(name, nullptr, nullptr, isskip); }
  static void Load(const std::string& name, const JSON& arg, bool isskip = false) { Load(name, arg, nullptr, isskip); }
  static void Load(const std::string& name, Preload preload, Outcome outcome = {}) {
    Load(name, nullptr, std::move(preload), false, std::move(outcome));
  }
  // Drops the load that is under way. Those that wait come next.
  static void Dispose();
  static void dropWaiting();

  // There must be one.
  static SceneLoader& now();

  STATE status() const { return status_; }
  bool loading() const { return status_ != STATE::IDLE; }
  bool hasMore() const { return !loadQueue_.empty(); }  // another load follows
  const std::string& currentScene() const { return currentScene_; }
  const std::string& loadingScene() const { return loadingScene_; }  // empty when idle

  double start_delay = 0.2;   // seconds that the loading screen takes to appear
  double end_delay = 0.2;     // the same to disappear, and a pause before the change
  double minload_time = 0.5;  // the least that a change takes

  // ---- for the loading screen; names are those of the old and the new scene
  Event<double, const std::string&, const std::string&> onLoadStart;
  Event<const std::string&> onLoading;  // the bundles are ready
  Event<double, const std::string&, const std::string&> onLoadEnd;  // also of a load that has failed or was dropped
  Event<bool> openLoadSlider;           // whether something has to be downloaded

  // ---- the root answers these questions
  Hook<void(int count, std::function<void(int)> reply)> checkLoadCount;  // before each try to load bundles; 0: go on
  Hook<void(std::function<void(bool)> reply)> reDownloadAct;             // after a failed one: try again?

  void created() override;

private:
  struct LoadStruct {
    std::string name;
    JSON arg;
    Preload preload;
    bool isskip;
    Outcome outcome;
  };
  static void Load(const std::string& name, const JSON& arg, Preload preload, bool isskip, Outcome outcome = {});

  void serve();
  Routine load(LoadStruct request);
  Routine fetch(std::string target, bool& ready);
  enum class Decision { Go, GiveUp, FallBack };
  Routine decide(LoadStruct& request, Decision& decision);  // asks its `preload`
  Routine loadBundles(std::string target, bool& ready);
  Routine change(std::string target, JSON arg, bool isCovered, bool& failed);
  void finish();
  static void tell(const LoadStruct& request, bool changes);
  void fallBack(const LoadStruct& failed);

  STATE status_ = STATE::IDLE;
  std::string currentScene_ = SceneConfig::BOOT, loadingScene_;
  std::string before_;  // the scene in which the present load began
  std::deque<LoadStruct> loadQueue_;
  std::shared_ptr<void> pictures_;  // of the present scene, drawn before they are seen
};
