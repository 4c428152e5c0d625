// Fetches texts, pictures and files from web servers, and sends them forms and documents.
//
// The end of a download is told on the main thread, unless it was cancelled or its owner is gone. A file takes its
// place in one step when all of it has arrived: who finds one under its name finds it whole, also after the client
// was killed.
#pragma once

#include <cstdint>
#include <filesystem>

#include "engine/base/ref.h"
#include "engine/drawing/picture.h"
#include "session/socket/main_queue.h"
#include "session/web/transfers.h"

class JSON;

// A handle to a download. An empty one can be used without harm.
class Download {
public:
  Download() = default;
  std::int64_t received() const { return state_ ? state_->received.load() : 0; }  // bytes so far
  void cancel() const {
    if (state_) state_->cancelled = true;
  }

private:
  friend class Downloader;
  struct State {
    std::atomic<std::int64_t> received = 0;
    std::atomic<bool> cancelled = false;
  };
  explicit Download(std::shared_ptr<State> state) : state_(std::move(state)) {}
  std::shared_ptr<const std::atomic<bool>> cancelled() const { return {state_, &state_->cancelled}; }

  std::shared_ptr<State> state_;
};

class Downloader {
public:
  // `authorities` is a PEM file of those whose servers are accepted; empty: the system's.
  explicit Downloader(const std::string& authorities) : transfers_(authorities) {}

  // A text of up to 16 MB; nothing without a proper answer.
  using TakeText = std::function<void(const std::optional<std::string>& text)>;
  Download text(const Tracked& owner, const std::string& url, TakeText finished);

  // A PNG or JPEG; null without a proper answer. It is read on the way, so that a large one doesn't hold up a frame.
  using TakePicture = std::function<void(const PicturePtr& picture)>;
  // With a `longestSide` it is made smaller until it has no longer one.
  Download picture(const Tracked& owner, const std::string& url, TakePicture finished, int longestSide = 0);

  // A file of exactly that size in bytes. Its folder must exist. Unless it was stored, what was at its place is still
  // there.
  enum class FileEnd { Stored, OtherSize, Failed };  // the server has a file of another size, or there is none
  Download file(const Tracked& owner, const std::string& url, const std::filesystem::path& place, std::int64_t size,
                std::function<void(FileEnd end)> finished);

  // Sends a form. What the server answers doesn't matter, but whether it does so properly.
  Download post(const Tracked& owner, const std::string& url, std::vector<FormPart> form,
                std::function<void(bool arrived)> finished);
  // Sends a document. The answer is a text of up to 16 MB, empty unless the outcome is `Answered`.
  using TakeAnswer = std::function<void(Transfers::Outcome outcome, const std::string& text)>;
  Download post(const Tracked& owner, const std::string& url, const JSON& document, TakeAnswer finished);

private:
  Download start(const Tracked& owner, Transfers::Order order, TakeAnswer finished);
  // Calls the function on the main thread, if the owner is still there and the download still wanted.
  void tell(const Ref<const Tracked>& owner, const Download& download, std::function<void()> act);

  SocketHandler handler_;
  Transfers transfers_;  // its thread uses the handler, so it ends first
};
