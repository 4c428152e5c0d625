/*
 * Stores settings as text in one SQLite table. Numbers become text on the way in and are parsed on
 * the way out, and each access to a key goes through prepare(), which binds it. SQLite's errors
 * are logged where they are checked, not thrown, and a read that gets no row gives its fallback.
 */
#include "engine/device/settings.h"

#include "engine/base/log.h"

#include <sqlite3.h>

#include <charconv>

namespace {

// SQLite won't close a database with unfinished statements, so each Statement lives only within
// one method.
struct CloseDatabase {
  void operator()(sqlite3* database) const { sqlite3_close(database); }
};
struct EndStatement {
  void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};
using Statement = std::unique_ptr<sqlite3_stmt, EndStatement>;

}  // namespace

struct Settings::Inside {
  std::unique_ptr<sqlite3, CloseDatabase> database;
  int openGroups = 0;

  void run(const char* command) {
    if (sqlite3_exec(database.get(), command, nullptr, nullptr, nullptr) != SQLITE_OK) complain();
  }
  Statement prepare(const char* text, const std::string& key) const {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(database.get(), text, -1, &statement, nullptr) != SQLITE_OK) complain();
    sqlite3_bind_text(statement, 1, key.data(), static_cast<int>(key.size()), SQLITE_TRANSIENT);
    return Statement(statement);
  }
  void complain() const { logError("settings: ", sqlite3_errmsg(database.get())); }
};

Settings::Settings(const std::filesystem::path& folder) : inside_(std::make_unique<Inside>()) {
  std::error_code failed;
  if (!folder.empty()) std::filesystem::create_directories(folder, failed);
  const std::string file = folder.empty() ? ":memory:" : (folder / "settings.db").string();
  sqlite3* database = nullptr;
  const bool opened = sqlite3_open(file.c_str(), &database) == SQLITE_OK;
  // Taken over before the check: a failed open usually leaves a handle too, which holds the
  // message and must be closed.
  inside_->database.reset(database);
  if (!opened) inside_->complain();
  // The device's ids are enough to log a guest in. The journal's files take the same rights.
  using std::filesystem::perms;
  // Stands before the switch to WAL, which creates those files.
  if (!folder.empty()) std::filesystem::permissions(file, perms::owner_read | perms::owner_write, failed);
  sqlite3_busy_timeout(database, 2000);
  inside_->run("PRAGMA journal_mode=WAL");
  inside_->run("PRAGMA synchronous=NORMAL");
  inside_->run("CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID");
}

Settings::~Settings() = default;

bool Settings::has(const std::string& key) const {
  const auto statement = inside_->prepare("SELECT 1 FROM settings WHERE key = ?", key);
  return sqlite3_step(statement.get()) == SQLITE_ROW;
}

std::string Settings::text(const std::string& key, const std::string& otherwise) const {
  const auto statement = inside_->prepare("SELECT value FROM settings WHERE key = ?", key);
  if (sqlite3_step(statement.get()) != SQLITE_ROW) return otherwise;
  const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), 0));
  // Takes the length from SQLite, so a value with zero bytes inside comes back whole.
  return text ? std::string(text, static_cast<std::size_t>(sqlite3_column_bytes(statement.get(), 0))) : "";
}

// The whole text has to be a number: "12px" parses up to the p and gives the fallback, as does a
// missing key, whose text is empty.
double Settings::number(const std::string& key, double otherwise) const {
  const std::string stored = text(key);
  double value = 0;
  const auto [end, error] = std::from_chars(stored.data(), stored.data() + stored.size(), value);
  return error == std::errc() && end == stored.data() + stored.size() ? value : otherwise;
}

int Settings::whole(const std::string& key, int otherwise) const {
  const std::string stored = text(key);
  int value = 0;
  const auto [end, error] = std::from_chars(stored.data(), stored.data() + stored.size(), value);
  return error == std::errc() && end == stored.data() + stored.size() ? value : otherwise;
}

void Settings::set(const std::string& key, const std::string& value) {
  const auto statement = inside_->prepare("INSERT OR REPLACE INTO settings VALUES (?, ?)", key);
  sqlite3_bind_text(statement.get(), 2, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT);
  if (sqlite3_step(statement.get()) != SQLITE_DONE) inside_->complain();
}

void Settings::set(const std::string& key, int value) { set(key, std::to_string(value)); }

void Settings::set(const std::string& key, double value) {
  // Enough for the shortest text that reads back as the same double, which takes 24 signs at most.
  char text[32];
  const auto end = std::to_chars(text, text + sizeof text, value).ptr;
  set(key, std::string(text, end));
}

void Settings::remove(const std::string& key) {
  const auto statement = inside_->prepare("DELETE FROM settings WHERE key = ?", key);
  if (sqlite3_step(statement.get()) != SQLITE_DONE) inside_->complain();
}

// Groups may nest: openGroups counts them, and only the outermost begins and ends the transaction.
// An inner one that throws just passes the exception on; when it reaches the outermost, everything
// is rolled back.
void Settings::together(const std::function<void()>& changes) {
  const bool outermost = inside_->openGroups++ == 0;
  if (outermost) inside_->run("BEGIN IMMEDIATE");
  try {
    changes();
  } catch (...) {
    --inside_->openGroups;
    if (outermost) inside_->run("ROLLBACK");
    throw;
  }
  --inside_->openGroups;
  if (outermost) inside_->run("COMMIT");
}
