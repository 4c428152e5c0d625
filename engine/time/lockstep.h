// One clock for the client and its local servers, in one process or in two: for scripts and tests.
//
// The client leads. Before each frame it waits until nothing is under way, tells the time, and waits until the servers
// have done what fell due. So an answer takes no time unless it is meant to be late, a minute of play takes as long as
// its frames take to work out, and each run is like the last. While nobody leads, all of this does nothing.
//
//   the servers:  lockstep = Lockstep::make();          and name `lockstep->path()` to the client
//   the client:   const Lead lead(path);                Engine::frame does the rest
#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

// The memory that both sides share: the time, and what is under way. Every member may be called from any thread.
class Lockstep {
public:
  static constexpr double firstDate = 1'767'225'600;  // 1 January 2026

  // Both throw std::runtime_error when the memory can't be had.
  static std::shared_ptr<Lockstep> make();
  static std::shared_ptr<Lockstep> open(const std::string& path);
  ~Lockstep();
  Lockstep(const Lockstep&) = delete;

  // Where other processes find it, as long as this object lives.
  std::string path() const;

  // Seconds since 1970.
  double now() const;
  void advance(double seconds);
  // Waits until nothing is under way and no timer is due. Throws std::runtime_error, naming what still is, when that
  // takes more real seconds than its patience.
  void settle(double patience = 60) const;

  // For the servers' timers: when the next one is due, and a sleep until then. Minus infinity ends the sleep at once.
  void setDue(double time);
  void awaitDue() const;

private:
  friend class Underway;
  struct Memory;
  class Lock;
  explicit Lockstep(int file);

  int file_;
  Memory* memory_;
};

// A connection, a transfer or other work that the next frame waits for: while it is held, and while more has been sent
// on it than was taken. What is counted ends with its maker's object or with `end`, so a cut leaves nothing behind.
class Underway {
public:
  // Without a lockstep it does nothing.
  Underway() = default;
  Underway(std::shared_ptr<Lockstep> lockstep, const std::string& name);
  // The one that the client has made for the connection between these ports, as the server's end sees it.
  static Underway between(std::shared_ptr<Lockstep> lockstep, int clientPort, int serverPort);
  void setPorts(int clientPort, int serverPort) const;

  void hold() const { count(1, 0); }
  void release() const { count(-1, 0); }
  // Holds it until the last copy of the result is gone.
  std::shared_ptr<void> holding() const;
  void sent(std::int64_t amount = 1) const { count(0, amount); }
  void taken(std::int64_t amount = 1) const { count(0, -amount); }
  void end() const;

private:
  void count(int holds, std::int64_t travelling) const;
  Underway withoutOwner() const;

  std::shared_ptr<Lockstep> lockstep_;
  int place_ = 0;
  std::uint64_t serial_ = 0;
  std::shared_ptr<void> owner_;  // ends it; copies share it
};

// The client leads while this object lives. All of it belongs to the main thread.
class Lead {
public:
  explicit Lead(const std::string& path);
  ~Lead();
  Lead(const Lead&) = delete;

  // Null while nobody leads.
  static std::shared_ptr<Lockstep> lockstep();

  // Work for another thread starts through this: at once, or under a lead when the frame is over, and then one piece
  // after the other. So the servers see the same order each time, and all that comes back is there at a frame's start.
  static void start(std::function<void()> work);
  // Under a lead, starts it that much later on the common clock; else never.
  static void after(double seconds, std::function<void()> work);
  // Whether a std::future has its result. Under a lead it waits for it.
  static bool isReady(const auto& future) {
    if (lockstep()) future.wait();
    const auto status = future.wait_for(std::chrono::seconds(0));
    return status == decltype(status)::ready;
  }

  // Starts what waits and is due, and waits for it to end.
  static void settle();
  // Moves the common clock on, and settles.
  static void pass(double seconds);

private:
  std::shared_ptr<Lockstep> lockstep_;
  std::multimap<double, std::function<void()>> waiting_;  // by time, then in the order of coming
};
