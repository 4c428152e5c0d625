/*
 * Keeps a clock and a table of work under way in memory that threads and processes share, behind
 * one mutex. `Underway` takes a place in the table and counts on it; `settle` sleeps until no
 * place is busy and the servers' next timer lies ahead of the clock. `advance` moves the time and
 * wakes the servers' sleep in `awaitDue`, and they answer with a new `setDue`. On the client,
 * `Lead` queues work by time and starts it piece by piece, settling after each.
 */
#include "engine/time/lockstep.h"

#include <fcntl.h>
#include <pthread.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <span>
#include <stdexcept>

namespace {

// Lies in shared memory, so it holds the name itself rather than a pointer, which would mean
// nothing in the other process.
struct Place {
  std::uint64_t serial;  // 0: free
  int clientPort, serverPort;
  int holds;
  std::int64_t travelling;
  char name[96];

  bool isBusy() const { return serial != 0 && (holds > 0 || travelling > 0); }
};

Lead* leading = nullptr;

}  // namespace

// Both processes must agree on this layout, and the constructor compares the size. A new file
// reads as zeros, so every place starts out free.
struct Lockstep::Memory {
  pthread_mutex_t mutex;
  pthread_cond_t calmer, timerDue;
  double now, due;
  // Only grows, so a place that is taken again gets a new serial and an old `Underway` can tell
  // that it is no longer its own.
  std::uint64_t lastSerial;
  std::size_t used;  // no place from here on was ever taken
  Place all[1024];

  std::span<Place> places() { return {all, used}; }
  // What the next frame has to wait for; null if nothing.
  const char* holder() {
    // Call it, and use the name it returns, only under the lock: the name lies in the shared
    // place.
    for (const Place& place : places()) {
      if (place.isBusy()) return place.name;
    }
    return due <= now ? "a timer of the servers" : nullptr;
  }
  void tellIfCalm() {
    if (!holder()) pthread_cond_broadcast(&calmer);
  }
};

class Lockstep::Lock {
public:
  explicit Lock(Memory& memory) : mutex_(memory.mutex) {
    // If a process died with the lock, the next one gets it with EOWNERDEAD and must declare it
    // consistent; otherwise the mutex would be unusable after the unlock.
    if (pthread_mutex_lock(&mutex_) == EOWNERDEAD) pthread_mutex_consistent(&mutex_);
  }
  ~Lock() { pthread_mutex_unlock(&mutex_); }

private:
  pthread_mutex_t& mutex_;
};

// Takes over the file, and closes it before throwing, as no destructor runs for an object that
// wasn't finished.
Lockstep::Lockstep(int file) : file_(file) {
  struct stat facts;
  const bool fits = file >= 0 && fstat(file, &facts) == 0 && facts.st_size == sizeof(Memory);
  void* mapped = fits ? mmap(nullptr, sizeof(Memory), PROT_READ | PROT_WRITE, MAP_SHARED, file, 0) : MAP_FAILED;
  if (mapped == MAP_FAILED) {
    if (file >= 0) close(file);
    throw std::runtime_error("there is no common clock with the servers");
  }
  memory_ = static_cast<Memory*>(mapped);
}

Lockstep::~Lockstep() {
  munmap(memory_, sizeof(Memory));
  close(file_);
}

std::shared_ptr<Lockstep> Lockstep::make() {
  const int file = memfd_create("lockstep", MFD_CLOEXEC);
  std::ignore = ftruncate(file, sizeof(Memory));  // the constructor checks the size
  const std::shared_ptr<Lockstep> lockstep(new Lockstep(file));
  Memory& memory = *lockstep->memory_;

  pthread_mutexattr_t forMutex;
  pthread_mutexattr_init(&forMutex);
  pthread_mutexattr_setpshared(&forMutex, PTHREAD_PROCESS_SHARED);
  pthread_mutexattr_setrobust(&forMutex, PTHREAD_MUTEX_ROBUST);
  pthread_mutex_init(&memory.mutex, &forMutex);
  pthread_condattr_t forConditions;
  pthread_condattr_init(&forConditions);
  pthread_condattr_setpshared(&forConditions, PTHREAD_PROCESS_SHARED);
  // `settle` measures its deadline on this same clock; the two must match.
  pthread_condattr_setclock(&forConditions, CLOCK_MONOTONIC);
  pthread_cond_init(&memory.calmer, &forConditions);
  pthread_cond_init(&memory.timerDue, &forConditions);

  memory.now = firstDate;
  // No timer is set yet, so none holds up the first frame.
  memory.due = INFINITY;
  return lockstep;
}

std::shared_ptr<Lockstep> Lockstep::open(const std::string& path) {
  return std::shared_ptr<Lockstep>(new Lockstep(::open(path.c_str(), O_RDWR | O_CLOEXEC)));
}

// The memory file has no name in the file system, so others reach it through this process's open
// descriptor.
std::string Lockstep::path() const { return "/proc/" + std::to_string(getpid()) + "/fd/" + std::to_string(file_); }

double Lockstep::now() const {
  const Lock lock(*memory_);
  return memory_->now;
}

void Lockstep::advance(double seconds) {
  const Lock lock(*memory_);
  memory_->now += std::max(seconds, 0.0);
  if (memory_->due <= memory_->now) pthread_cond_broadcast(&memory_->timerDue);
}

void Lockstep::settle(double patience) const {
  timespec end;
  clock_gettime(CLOCK_MONOTONIC, &end);
  // Patience is rounded up to whole seconds, 0.5 to 1. The deadline is absolute, so waking early
  // doesn't lengthen the wait.
  end.tv_sec += static_cast<time_t>(std::ceil(patience));
  const Lock lock(*memory_);
  // After a timeout the holder is looked up once more, so it throws only if something still holds
  // the clock at that point.
  for (bool isPatient = true; const char* holder = memory_->holder();) {
    if (!isPatient) throw std::runtime_error(std::string("the clock is held for too long by ") + holder);
    isPatient = pthread_cond_timedwait(&memory_->calmer, &memory_->mutex, &end) == 0;
  }
}

// May wake either side. With the clock at 100, a timer due at 100 holds up `settle`; setting it to
// 105 lets that go on, while setting 99 ends the sleep in `awaitDue`.
void Lockstep::setDue(double time) {
  const Lock lock(*memory_);
  memory_->due = time;
  if (time <= memory_->now) pthread_cond_broadcast(&memory_->timerDue);
  memory_->tellIfCalm();
}

void Lockstep::awaitDue() const {
  const Lock lock(*memory_);
  while (memory_->due > memory_->now) pthread_cond_wait(&memory_->timerDue, &memory_->mutex);
}

Underway::Underway(std::shared_ptr<Lockstep> lockstep, const std::string& name) : lockstep_(std::move(lockstep)) {
  if (!lockstep_) return;
  Lockstep::Memory& memory = *lockstep_->memory_;
  const Lockstep::Lock lock(memory);
  Place* place = std::ranges::find(memory.all, 0u, &Place::serial);
  if (place == std::end(memory.all)) throw std::runtime_error("too much is under way at once");
  place_ = static_cast<int>(place - memory.all);
  serial_ = ++memory.lastSerial;
  // Searches stop here, so it must cover the highest place ever taken: place 7 makes it at least
  // 8.
  memory.used = std::max<std::size_t>(memory.used, place_ + 1);
  *place = {.serial = serial_};
  // The assignment above zeroed the place, so a name cut to 95 characters still ends in a zero.
  name.copy(place->name, sizeof place->name - 1);
  // The copy is made while `owner_` is still empty. With an owner inside, it would keep itself
  // alive and never end.
  owner_ = {nullptr, [same = *this](void*) { same.end(); }};
}

Underway Underway::between(std::shared_ptr<Lockstep> lockstep, int clientPort, int serverPort) {
  Underway found;
  if (!lockstep) return found;
  Lockstep::Memory& memory = *lockstep->memory_;
  const Lockstep::Lock lock(memory);
  for (const Place& place : memory.places()) {
    // Ports may come round again, so the highest serial wins: of 5 and 9, 9. Starting from 0 also
    // passes over free places. What is found has no owner, so dropping it ends nothing.
    if (place.serial <= found.serial_ || place.clientPort != clientPort || place.serverPort != serverPort) continue;
    found.lockstep_ = lockstep;
    found.place_ = static_cast<int>(&place - memory.all);
    found.serial_ = place.serial;
  }
  return found;
}

void Underway::setPorts(int clientPort, int serverPort) const {
  if (!lockstep_) return;
  const Lockstep::Lock lock(*lockstep_->memory_);
  Place& place = lockstep_->memory_->all[place_];
  // The work may have ended and its place gone to another.
  if (place.serial != serial_) return;
  place.clientPort = clientPort;
  place.serverPort = serverPort;
}

std::shared_ptr<void> Underway::holding() const {
  if (!lockstep_) return nullptr;
  hold();
  // Without the owner, so that a hold doesn't keep the work from ending with its maker's object. A
  // release after that finds another serial and changes nothing.
  return {nullptr, [same = withoutOwner()](void*) { same.release(); }};
}

Underway Underway::withoutOwner() const {
  Underway same = *this;
  same.owner_.reset();
  return same;
}

void Underway::end() const {
  if (!lockstep_) return;
  Lockstep::Memory& memory = *lockstep_->memory_;
  const Lockstep::Lock lock(memory);
  // Freeing the place voids whatever was still counted on it; ending twice does no harm.
  if (memory.all[place_].serial == serial_) memory.all[place_].serial = 0;
  memory.tellIfCalm();
}

void Underway::count(int holds, std::int64_t travelling) const {
  if (!lockstep_) return;
  Lockstep::Memory& memory = *lockstep_->memory_;
  const Lockstep::Lock lock(memory);
  Place& place = memory.all[place_];
  if (place.serial != serial_) return;
  place.holds += holds;
  place.travelling += travelling;
  memory.tellIfCalm();
}

Lead::Lead(const std::string& path) : lockstep_(Lockstep::open(path)) {
  if (leading) throw std::logic_error("the clock is led already");
  leading = this;
}

Lead::~Lead() {
  // Cleared first, so that work started below which calls `start` runs at once instead of joining
  // the queue being walked. What isn't due yet is dropped.
  leading = nullptr;
  for (const auto& [time, work] : waiting_) {
    if (time <= lockstep_->now()) work();
  }
}

std::shared_ptr<Lockstep> Lead::lockstep() { return leading ? leading->lockstep_ : nullptr; }

void Lead::start(std::function<void()> work) { leading ? after(0, std::move(work)) : work(); }

void Lead::after(double seconds, std::function<void()> work) {
  if (leading) leading->waiting_.emplace(leading->lockstep_->now() + seconds, std::move(work));
}

void Lead::settle() {
  if (!leading) return;
  Lockstep& lockstep = *leading->lockstep_;
  auto& waiting = leading->waiting_;
  lockstep.settle();
  while (!waiting.empty() && waiting.begin()->first <= lockstep.now()) {
    // Taken out before it runs, since the work may queue more. What it adds for the present time
    // still runs in this loop.
    waiting.extract(waiting.begin()).mapped()();
    lockstep.settle();
  }
}

void Lead::pass(double seconds) {
  if (!leading) return;
  // Finishes what belongs to the old time before the clock moves.
  settle();
  leading->lockstep_->advance(seconds);
  settle();
}
