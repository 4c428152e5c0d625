/*
 * Fetches texts, pictures and files, and posts forms and documents, through Transfers. Each method
 * wraps the caller's function so that the outcome goes through tell to the main thread, and
 * returns a Download whose state the transfer and that last step share. A file is first gathered
 * in a PartFile beside its place, and appears there only when all its bytes have come.
 */
#include "session/web/downloader.h"

#include <fstream>

#include "engine/base/log.h"
#include "engine/drawing/image.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "session/json/json.h"

namespace fs = std::filesystem;

namespace {

// A file that grows beside its place. Unless it is put there it goes with this object, or earlier by `drop`.
class PartFile {
public:
  PartFile(fs::path place, std::int64_t size) : place_(std::move(place)), size_(size) { part_ += ".part"; }
  ~PartFile() { drop(); }
  PartFile(const PartFile&) = delete;
  PartFile& operator=(const PartFile&) = delete;

  // Both say what is wrong; nothing when all is well.
  std::string write(std::string_view piece) {
    if (!file_.is_open()) file_.open(part_, std::ios::binary | std::ios::trunc);
    // Counted before writing: of 100 bytes, pieces of 60 and 50 leave 40, then -10, and the second
    // is not written. The negative count stays, which is how isTooLong knows later.
    left_ -= static_cast<std::int64_t>(piece.size());
    if (left_ < 0) return joined("it is longer than its ", size_, " bytes");
    file_.write(piece.data(), static_cast<std::streamsize>(piece.size()));
    return file_ ? "" : part_.string() + " can't be written";
  }
  std::string putInPlace() {
    if (left_ > 0) return joined("only ", size_ - left_, " of its ", size_, " bytes have arrived");
    file_.flush();
    std::error_code error;
    // Renaming within the same folder shows the file there whole or not at all, and replaces an
    // older one.
    if (file_) fs::rename(part_, place_, error);
    if (!file_ || error) return place_.string() + " can't be written";
    // Only now, because drop takes an open file for an unfinished one. After a failed rename it is
    // still open, and drop removes the part.
    file_.close();
    return "";
  }

  void drop() {
    if (!file_.is_open()) return;
    file_.close();
    std::error_code ignored;
    fs::remove(part_, ignored);
  }

  bool isTooLong() const { return left_ < 0; }
  bool isTooShort() const { return left_ > 0; }

private:
  const fs::path place_;
  const std::int64_t size_;
  // Built from place_, and left_ from size_, so those two must stay declared before them.
  fs::path part_ = place_;
  std::int64_t left_ = size_;
  std::ofstream file_;
};

}  // namespace

void Downloader::tell(const Ref<const Tracked>& owner, const Download& download, std::function<void()> act) {
  handler_.EnqueueMainThread([owner, download, act = std::move(act)] {
    // Checked when the main thread gets to it, not when it is queued: the owner may go or the
    // download be cancelled in between.
    if (owner && !download.state_->cancelled) act();
  });
}

Download Downloader::start(const Tracked& owner, Transfers::Order order, TakeAnswer finished) {
  const Download download(std::make_shared<Download::State>());
  order.finished = [=, this, owner = Ref(owner)](Transfers::Outcome outcome, const std::string& answer) {
    tell(owner, download, [=] { finished(outcome, answer); });
  };
  order.cancelled = download.cancelled();
  transfers_.start(std::move(order));
  return download;
}

Download Downloader::text(const Tracked& owner, const std::string& url, TakeText finished) {
  return start(owner, {.url = url}, [finished = std::move(finished)](Transfers::Outcome outcome, const auto& text) {
    finished(outcome == Transfers::Outcome::Answered ? std::optional(text) : std::nullopt);
  });
}

Download Downloader::picture(const Tracked& owner, const std::string& url, TakePicture finished, int longestSide) {
  const Download download(std::make_shared<Download::State>());
  // Doesn't use start, since reading and shrinking the image come before tell and so needn't wait
  // for the main thread. Only the last step, which needs the engine's pictures, is left to it.
  const auto ended = [=, this, owner = Ref(owner)](Transfers::Outcome outcome, const std::string& answer) {
    const bool arrived = outcome == Transfers::Outcome::Answered;
    auto image = arrived ? readImage(answer) : std::nullopt;
    if (arrived && !image) logWarning(withoutQuery(url), ": this is no picture, or too large");
    if (image && longestSide > 0) image = fitted(std::move(*image), longestSide);
    // Mutable, so that the image can be moved out instead of copied. The caller gets nullptr for a
    // failed transfer as for an unreadable picture.
    tell(owner, download, [finished, image = std::move(image)]() mutable {
      finished(image ? engine().pictures().whole(std::move(*image)) : nullptr);
    });
  };
  transfers_.start({.url = url, .finished = ended, .cancelled = download.cancelled()});
  return download;
}

Download Downloader::post(const Tracked& owner, const std::string& url, std::vector<FormPart> form,
                          std::function<void(bool)> finished) {
  const auto ended = [finished = std::move(finished)](Transfers::Outcome outcome, const std::string&) {
    finished(outcome == Transfers::Outcome::Answered);
  };
  return start(owner, {.url = url, .form = std::move(form)}, ended);
}

Download Downloader::post(const Tracked& owner, const std::string& url, const JSON& document, TakeAnswer finished) {
  // The document becomes text right here, so the caller may change it afterwards.
  return start(owner, {.url = url, .json = document.ToString()}, std::move(finished));
}

Download Downloader::file(const Tracked& owner, const std::string& url, const fs::path& place, std::int64_t size,
                          std::function<void(FileEnd)> finished) {
  const Download download(std::make_shared<Download::State>());
  // Shared by the two functions below. When the last copy of them goes, even without an ending,
  // the part file goes too.
  const auto part = std::make_shared<PartFile>(place, size);
  const auto take = [=](std::string_view piece) {
    // Counts what has arrived, including a piece that write then refuses.
    download.state_->received += static_cast<std::int64_t>(piece.size());
    return part->write(piece);
  };
  const auto ended = [=, this, owner = Ref(owner)](Transfers::Outcome outcome, const std::string&) {
    const bool arrived = outcome == Transfers::Outcome::Answered;
    const std::string mistake = arrived ? part->putInPlace() : "";
    if (!mistake.empty()) logWarning(withoutQuery(url), ": ", mistake);
    FileEnd end = arrived && mistake.empty() ? FileEnd::Stored : FileEnd::Failed;
    // Size outranks failure. With 100 bytes expected, 110 give OtherSize however the transfer
    // ended; 60 give it only after a complete answer, while a transfer broken off at 60 is Failed.
    if (part->isTooLong() || (arrived && part->isTooShort())) end = FileEnd::OtherSize;
    part->drop();  // who hears of a failure finds nothing left of it
    tell(owner, download, [=] { finished(end); });
  };
  transfers_.start({.url = url, .take = take, .finished = ended, .cancelled = download.cancelled()});
  return download;
}
