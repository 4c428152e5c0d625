/*
 * Repeats a load as a coroutine until it succeeds, the count is refused or the player declines.
 * Each question goes out with a taker, and the routine waits frame by frame for its Answer.
 */
#include "shell/scenes/bundle_attempt.h"

#include "engine/time/answer.h"
#include "session/socket/network.h"
#include "shell/root/global.h"
#include "shell/scenes/scene_loader.h"

Routine BundleAttempt::run(Counted counted, const Try& load, bool& ready) {
  const SceneLoader& root = SceneLoader::now();
  for (int count = 0; root.checkLoadCount;) {
    const Answer<int> refused;
    root.checkLoadCount(count, refused.taker());
    while (!refused) co_await nextFrame();
    // Any answer but 0 ends the attempts, with `ready` still false.
    if (*refused != 0) co_return;

    co_await load(ready);
    if (ready) co_return;

    const bool isOnline = NetWorkManager::isConnect();
    // With Counted::Online a failure without a network leaves the count alone; with
    // Counted::Offline only such a failure raises it.
    if (isOnline == (counted == Counted::Online)) ++count;
    if (!isOnline) {
      const Answer<bool> back;
      global().noNetWorkEvent_noReconnect([take = back.taker()] { take(true); });
      while (!back) co_await nextFrame();
    }
    const Answer<bool> again;
    root.reDownloadAct(again.taker());
    while (!again) co_await nextFrame();
    if (!*again) co_return;
  }
}
