/*
 * Keeps secrets in a map in memory and mirrors them to libsecret from one thread. That thread
 * first fetches what is stored, then writes changed keys one after another, while get and set
 * touch only the map and the queue. One condition variable carries the news both ways: the fetch
 * is done, a key waits, a key is dealt with, the end has come. Without an installation there is
 * neither storage nor thread.
 */
#include "engine/device/secrets.h"

#include "engine/base/log.h"

#include <libsecret/secret.h>

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>

namespace {

constexpr std::chrono::seconds patience{3};  // with the storage, at the start and at the end

const SecretSchema& schema() {
  static const SecretSchema known = [] {
    SecretSchema made{};
    made.name = "client.login";
    made.flags = SECRET_SCHEMA_NONE;
    made.attributes[0] = {"installation", SECRET_SCHEMA_ATTRIBUTE_STRING};
    made.attributes[1] = {"key", SECRET_SCHEMA_ATTRIBUTE_STRING};
    return made;
  }();
  return known;
}

// The protected storage itself. Each call blocks until it has answered or is given up.
class Storage {
public:
  explicit Storage(std::string installation) : installation_(std::move(installation)) {}
  ~Storage() { g_object_unref(cancel_); }

  // The first error ends the loop. What was read before it is still returned, and check()
  // remembers the error.
  std::map<std::string, std::string> fetchAll() {
    GError* error = nullptr;
    const auto flags = static_cast<SecretSearchFlags>(SECRET_SEARCH_ALL | SECRET_SEARCH_UNLOCK);
    GList* items =
        secret_password_search_sync(&schema(), flags, cancel_, &error, "installation", installation_.c_str(), nullptr);
    std::map<std::string, std::string> found;
    for (const GList* item = items; item && !error; item = item->next) {
      auto* stored = static_cast<SecretRetrievable*>(item->data);
      GHashTable* attributes = secret_retrievable_get_attributes(stored);
      const auto* key = static_cast<const char*>(g_hash_table_lookup(attributes, "key"));
      SecretValue* value = secret_retrievable_retrieve_secret_sync(stored, cancel_, &error);
      if (const char* text = value ? secret_value_get_text(value) : nullptr; key && text) found[key] = text;
      if (value) secret_value_unref(value);
      g_hash_table_unref(attributes);
    }
    g_list_free_full(items, g_object_unref);
    check(error);
    return found;
  }

  // After one failure nothing more is tried, so the queue in keep() empties at once and the
  // destructor needn't wait for it. An empty value deletes the entry, which is how remove()
  // arrives here.
  void store(const std::string& key, const std::string& value) {
    if (!failure_.empty()) return;
    GError* error = nullptr;
    const char* installation = installation_.c_str();
    if (value.empty()) {
      secret_password_clear_sync(&schema(), cancel_, &error, "installation", installation, "key", key.c_str(), nullptr);
    } else {
      secret_password_store_sync(&schema(), SECRET_COLLECTION_DEFAULT, "Game client login", value.c_str(), cancel_,
                                 &error, "installation", installation, "key", key.c_str(), nullptr);
    }
    check(error);
  }

  void giveUp() { g_cancellable_cancel(cancel_); }  // from any thread
  const std::string& failure() const { return failure_; }  // why it can't be used; empty while it can

private:
  void check(GError* error) {
    if (!error) return;
    failure_ = error->message;
    g_error_free(error);
  }

  std::string installation_;
  GCancellable* cancel_ = g_cancellable_new();
  std::string failure_;
};

}  // namespace

// The lock guards the map, the queue, the failure and the three flags. The storage is used without
// it, by the keeper alone except for giveUp().
struct Secrets::Inside {
  std::mutex lock;
  std::condition_variable changed;
  std::map<std::string, std::string> known;
  std::deque<std::string> unstored;  // keys; the first is on its way
  std::string failure;
  bool isFetched = false, hasWarned = false, ends = false;
  const std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
  std::optional<Storage> storage;
  std::thread keeper;

  // Once, and only to somebody who has a use for secrets.
  void warnOfFailure() {
    // An empty failure returns before the exchange, so it doesn't use up the single warning.
    if (failure.empty() || std::exchange(hasWarned, true)) return;
    logWarning("no protected storage (", failure, "): logins are remembered for this run only");
  }

  void keep() {
    auto fetched = storage->fetchAll();
    std::unique_lock held(lock);
    // A key removed meanwhile is there with an empty value, so merge() doesn't bring its old
    // secret back.
    known.merge(fetched);  // what was set meanwhile is newer
    isFetched = true;
    while (true) {
      failure = storage->failure();
      changed.notify_all();
      changed.wait(held, [this] { return ends || !unstored.empty(); });
      if (ends) return;
      // Copied under the lock, as set() may change the map during the slow write. Two quick
      // changes to one key queue it twice, and both writes may carry the second value.
      const std::string key = unstored.front(), value = known[key];
      held.unlock();
      storage->store(key, value);
      held.lock();
      // Removed only after the write, since the destructor takes an empty queue to mean that no
      // write is under way.
      unstored.pop_front();
    }
  }
};

Secrets::Secrets(std::string installation) : inside_(std::make_unique<Inside>()) {
  inside_->isFetched = installation.empty();
  if (installation.empty()) return;
  inside_->storage.emplace(std::move(installation));
  inside_->keeper = std::thread(&Inside::keep, inside_.get());
}

Secrets::~Secrets() {
  if (!inside_->storage) return;
  {
    std::unique_lock held(inside_->lock);
    inside_->changed.wait_for(held, patience, [this] { return inside_->isFetched && inside_->unstored.empty(); });
    inside_->ends = true;
  }
  inside_->changed.notify_all();
  // Breaks off a call that still blocks, so that join() needn't wait for the user to unlock the
  // storage.
  inside_->storage->giveUp();
  inside_->keeper.join();
}

std::string Secrets::get(const std::string& key) const {
  std::unique_lock held(inside_->lock);
  // The deadline counts from construction: a call after one second waits two at most, one after
  // five seconds not at all.
  inside_->changed.wait_until(held, inside_->start + patience, [this] { return inside_->isFetched; });
  inside_->warnOfFailure();
  const auto found = inside_->known.find(key);
  return found == inside_->known.end() ? "" : found->second;
}

void Secrets::set(const std::string& key, const std::string& value) {
  const std::scoped_lock held(inside_->lock);
  inside_->warnOfFailure();
  inside_->known[key] = value;
  if (inside_->storage) inside_->unstored.push_back(key);
  inside_->changed.notify_all();
}
