/*
 * Queues actions from another thread and checks that they run one a frame, in the order they were
 * queued, that an exception in one does not stop the next, and that none runs after Dispose().
 */
#include "session/socket/main_queue.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/engine.h"

using testing::ElementsAre;

namespace {

TEST(MainQueue, RunsOneActionAFrameInOrderOnTheMainThread) {
  Engine engine;
  SocketHandler queue;
  std::vector<int> log;
  std::thread([&] {
    queue.EnqueueMainThread([&] {
      log.push_back(1);
      // By the time this is queued 2 is already waiting, so 3 comes last.
      queue.EnqueueMainThread([&] { log.push_back(3); });
      throw std::runtime_error("broken");
    });
    queue.EnqueueMainThread([&] { log.push_back(2); });
  }).join();
  EXPECT_THAT(log, ElementsAre());
  engine.frame(0.02);
  EXPECT_THAT(log, ElementsAre(1));
  engine.frame(0.02);
  EXPECT_THAT(log, ElementsAre(1, 2));
  engine.frame(0.02);
  EXPECT_THAT(log, ElementsAre(1, 2, 3));
  queue.EnqueueMainThread([&] { log.push_back(4); });
  queue.Dispose();
  engine.frame(0.02);
  EXPECT_THAT(log, ElementsAre(1, 2, 3));
}

}  // namespace
