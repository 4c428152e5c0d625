// The sheets of some atlases, drawn by a few threads while this lives.
#pragma once

#include "engine/drawing/picture_set.h"

#include <atomic>
#include <future>
#include <thread>

class SheetsAhead {
public:
  explicit SheetsAhead(const std::vector<AtlasPtr>& atlases);
  bool isReady() const;

private:
  void work(const std::stop_token& stop);

  const std::vector<AtlasPtr> atlases_;  // one that nobody holds forgets what was drawn ahead
  std::vector<std::shared_ptr<PictureSet::Ahead>> sheets_;
  std::atomic<std::size_t> started_ = 0, done_ = 0;
  std::promise<void> all_;
  const std::future<void> ready_ = all_.get_future();
  std::vector<std::jthread> threads_;  // the last member: they end before what they work on
};
