/*
 * Runs libcurl's multi interface on one thread, which owns the map of running transfers; other
 * threads reach it through the locked waiting list, atomic flags and a wakeup. A Transfer is set
 * up completely by start, then Lead::start hands it to add, which queues it; the loop takes it in
 * and drives it, and finish removes it and reports the outcome. A transfer that is cancelled, or
 * still running when the Transfers object goes, is dropped without a call of finished.
 */
#include "session/web/transfers.h"

#include <map>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <vector>

#include <curl/curl.h>

#include "engine/base/log.h"
#include "engine/time/lockstep.h"

namespace {

constexpr std::size_t maxAnswer = 16 * 1024 * 1024;
constexpr long longestSilence = 20;  // seconds

struct Transfer {
  explicit Transfer(Transfers::Order given) : order(std::move(given)) {}

  std::unique_ptr<curl_mime, decltype(&curl_mime_free)> form{nullptr, curl_mime_free};  // outlives the handle
  std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle{curl_easy_init(), curl_easy_cleanup};
  const Transfers::Order order;
  std::string answer, refusal;
  char error[CURL_ERROR_SIZE] = "";

  // For a led clock.
  const Underway underway{Lead::lockstep(), "the transfer of " + withoutQuery(order.url)};
  std::atomic<long> silentSeconds = 0;
  std::atomic<bool> isOverdue = false;

  // libcurl takes the value as a variadic argument and reads it with the type the option is
  // defined for, so callers must pass that very type: 1L and not 1 for a long, curl_off_t for a
  // large size.
  void set(CURLoption option, auto value) {
    if (curl_easy_setopt(handle.get(), option, value) != CURLE_OK) throw std::logic_error("libcurl lacks an option");
  }
  // libcurl repeats a request by itself when a connection that was used before ends without an answer. The server may
  // have carried it out all the same, so what is posted gets a connection of its own.
  void setConnection() {
    if (!order.json && order.form.empty()) return;
    set(CURLOPT_FRESH_CONNECT, 1L);
    set(CURLOPT_FORBID_REUSE, 1L);  // nor does a redirect use it again
  }
  // libcurl keeps only the pointer to posted fields, so the text must stay put until the transfer
  // ends; order is const and lives as long as the Transfer. The header list is built once, shared
  // by all JSON posts and kept until the program ends. Form contents are copied by curl_mime_data.
  void setBody() {
    if (order.json) {
      static curl_slist* const headers = [] {
        curl_slist* list = curl_slist_append(nullptr, "Content-Type: application/json; charset=UTF-8");
        return curl_slist_append(list, "Expect:");  // long bodies go out without asking first
      }();
      set(CURLOPT_HTTPHEADER, headers);
      set(CURLOPT_POSTFIELDS, order.json->c_str());
      set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(order.json->size()));
    }
    if (order.form.empty()) return;
    form.reset(curl_mime_init(handle.get()));
    for (const FormPart& field : order.form) {
      curl_mimepart* part = curl_mime_addpart(form.get());
      curl_mime_name(part, field.name.c_str());
      curl_mime_data(part, field.content.data(), field.content.size());
      if (!field.fileName.empty()) curl_mime_filename(part, field.fileName.c_str());
    }
    set(CURLOPT_MIMEPOST, form.get());
  }
  void setSafety(const std::string& authorities) {
    set(CURLOPT_PROTOCOLS_STR, "https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_FAILONERROR, 1L);
    set(CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2));
    if (authorities.empty()) return;
    set(CURLOPT_CAINFO, authorities.c_str());
    set(CURLOPT_CAPATH, nullptr);  // else the system's authorities would count as well
  }
  // Under a led clock `watch` holds the transfer to its limits.
  void setLimits() {
    if (Lead::lockstep()) {
      set(CURLOPT_PREREQFUNCTION, &Transfer::connected);
      set(CURLOPT_PREREQDATA, this);
      return;
    }
    set(CURLOPT_TIMEOUT, static_cast<long>(order.longest));
    set(CURLOPT_CONNECTTIMEOUT, 10L);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, longestSilence);
  }
  // Giving back an empty text means that the piece was accepted. The sum is checked before
  // appending, so an answer of exactly 16,777,216 bytes still passes and one more byte ends it.
  std::string take(std::string_view piece) {
    if (order.take) return order.take(piece);
    if (answer.size() + piece.size() > maxAnswer) return "the answer is longer than 16 MB";
    answer.append(piece);
    return "";
  }
  // The unnamed size is 1 by libcurl's contract, so count is in bytes. Returning 0 for a piece
  // that has bytes makes libcurl stop with CURLE_WRITE_ERROR, which outcome turns into Refused.
  static std::size_t receive(char* bytes, std::size_t, std::size_t count, void* into) {
    auto& transfer = *static_cast<Transfer*>(into);
    transfer.refusal = transfer.take({bytes, count});
    transfer.silentSeconds = 0;
    if (!transfer.refusal.empty()) return 0;
    transfer.underway.taken(static_cast<std::int64_t>(count));
    return count;
  }
  static int connected(void* transfer, char*, char*, int serverPort, int ownPort) {
    static_cast<Transfer*>(transfer)->underway.setPorts(ownPort, serverPort);
    return CURL_PREREQFUNC_OK;
  }
  bool isCancelled() const { return order.cancelled && *order.cancelled; }
};

// A status of 403 gives Forbidden, a 404 or 500 gives Lost, and so does a timeout. A failed
// connection, a certificate that is not accepted or a refused piece falls to the default, Refused.
Transfers::Outcome outcome(CURLcode code, CURL* handle) {
  long status = 0;
  switch (code) {
    case CURLE_OK: return Transfers::Outcome::Answered;
    case CURLE_HTTP_RETURNED_ERROR:
      curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
      return status == 401 || status == 403 ? Transfers::Outcome::Forbidden : Transfers::Outcome::Lost;
    case CURLE_GOT_NOTHING:
    case CURLE_RECV_ERROR:
    case CURLE_PARTIAL_FILE:
    case CURLE_OPERATION_TIMEDOUT: return Transfers::Outcome::Lost;
    default: return Transfers::Outcome::Refused;
  }
}

}  // namespace

struct Transfers::Inside : std::enable_shared_from_this<Inside> {
  explicit Inside(std::string accepted) : authorities(std::move(accepted)) {}

  const std::string authorities;
  std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> all{curl_multi_init(), curl_multi_cleanup};
  std::map<CURL*, std::shared_ptr<Transfer>> running;  // only the thread touches them

  std::mutex mutex;
  std::vector<std::shared_ptr<Transfer>> waiting;
  bool ends = false;
  std::thread thread;

  void run() {
    while (startWaiting()) {
      int count = 0;
      curl_multi_perform(all.get(), &count);
      finishDone();
      finishOverdue();
      // Sleeps until there is traffic, a wakeup or a second has passed. Setting the cancelled flag
      // wakes nobody, so a cancelled transfer on a quiet line may stay up to a second longer.
      curl_multi_poll(all.get(), nullptr, 0, 1000, nullptr);
    }
    for (const auto& [handle, transfer] : running) curl_multi_remove_handle(all.get(), handle);
  }

  // False when the thread shall end.
  bool startWaiting() {
    dropCancelled();  // first, since one of the new ones may take its place
    const std::lock_guard lock(mutex);
    for (auto& transfer : waiting) {
      CURL* handle = transfer->handle.get();
      curl_multi_add_handle(all.get(), handle);
      running.emplace(handle, std::move(transfer));
    }
    waiting.clear();
    return !ends;
  }

  void dropCancelled() {
    std::erase_if(running, [this](const auto& entry) {
      const bool cancelled = entry.second->isCancelled();
      if (cancelled) curl_multi_remove_handle(all.get(), entry.first);
      return cancelled;
    });
  }

  void finishDone() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(all.get(), &left)) {
      // Both values are passed by copy: the message is no longer valid once finish has removed the
      // handle.
      finish(message->easy_handle, message->data.result);
    }
  }

  void finishOverdue() {
    for (auto next = running.begin(); next != running.end();) {
      // The iterator moves on first, since finish takes the entry out of the map.
      const auto& [handle, transfer] = *next++;
      if (transfer->isOverdue) finish(handle, CURLE_OPERATION_TIMEDOUT);
    }
  }

  void finish(CURL* handle, CURLcode code) {
    // Taking the entry out keeps the Transfer, and with it the handle that outcome reads the
    // status from, alive to the end of this function.
    const auto done = running.extract(handle);
    Transfer& transfer = *done.mapped();
    curl_multi_remove_handle(all.get(), handle);
    if (transfer.isCancelled()) return;
    if (code != CURLE_OK) {
      logWarning(withoutQuery(transfer.order.url), ": ", cause(code, transfer));
      transfer.answer.clear();
    }
    transfer.order.finished(outcome(code, handle), std::move(transfer.answer));
  }

  // On the main thread, as is `watch`.
  void add(std::shared_ptr<Transfer> transfer) {
    transfer->underway.hold();
    watch(transfer, 1);
    {
      const std::lock_guard lock(mutex);
      waiting.push_back(std::move(transfer));
    }
    curl_multi_wakeup(all.get());
  }

  // Holds the transfer to its limits, once in each second of a led clock.
  void watch(std::weak_ptr<Transfer> watched, int age) {
    // Only weak references are kept, so the chain of seconds stops by itself when the transfer or
    // the Transfers is gone. With longest 10 the age starts at 1 and the limit is reached at the
    // tenth second; with 0 it never equals the age, and only 20 seconds in a row without data end
    // the transfer.
    Lead::after(1, [=, weak = weak_from_this()] {
      const auto self = weak.lock();
      const auto transfer = watched.lock();
      if (!self || !transfer) return;
      if (++transfer->silentSeconds < longestSilence && age != transfer->order.longest) {
        return self->watch(watched, age + 1);
      }
      transfer->underway.hold();
      transfer->isOverdue = true;
      curl_multi_wakeup(self->all.get());
    });
  }

  std::string cause(CURLcode code, const Transfer& transfer) const {
    // Comes first because libcurl itself would only report that writing failed.
    if (!transfer.refusal.empty()) return transfer.refusal;
    if (code == CURLE_UNSUPPORTED_PROTOCOL) return "refused, since it leads to an address without https";
    std::string text = *transfer.error ? transfer.error : curl_easy_strerror(code);
    if (code == CURLE_PEER_FAILED_VERIFICATION || code == CURLE_SSL_CACERT_BADFILE) {
      text += " (accepted authorities, setting \"ca\": " + (authorities.empty() ? "the system's" : authorities) + ")";
    }
    return text;
  }
};

Transfers::Transfers(const std::string& authorities) : inside_(std::make_shared<Inside>(authorities)) {
  inside_->thread = std::thread([this] { inside_->run(); });
}

Transfers::~Transfers() {
  {
    const std::lock_guard lock(inside_->mutex);
    inside_->ends = true;
  }
  curl_multi_wakeup(inside_->all.get());
  inside_->thread.join();
}

void Transfers::start(Order order) {
  // Created on the heap before any option is set, since libcurl is given addresses inside it: the
  // error buffer, the posted text and the object itself. It must not move afterwards.
  auto transfer = std::make_shared<Transfer>(std::move(order));
  transfer->set(CURLOPT_URL, transfer->order.url.c_str());
  transfer->set(CURLOPT_PROXY, "");
  transfer->setConnection();
  transfer->setBody();
  transfer->setSafety(inside_->authorities);
  transfer->setLimits();
  transfer->set(CURLOPT_WRITEFUNCTION, &Transfer::receive);
  transfer->set(CURLOPT_WRITEDATA, transfer.get());
  transfer->set(CURLOPT_ERRORBUFFER, transfer->error);
  transfer->set(CURLOPT_NOSIGNAL, 1L);
  transfer->set(CURLOPT_QUICK_EXIT, 1L);  // the end of the program doesn't wait for a name to be looked up

  Lead::start([weak = std::weak_ptr(inside_), transfer = std::move(transfer)]() mutable {
    // When the Transfers is gone by now, the order is dropped and finished is not called.
    if (const auto inside = weak.lock()) inside->add(std::move(transfer));
  });
}
