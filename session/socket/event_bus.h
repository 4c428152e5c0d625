// Announcements inside the client: who sends one need not know who listens.
//
// Listeners are kept by key and called at once, in the order in which they came. Each key has listeners without an
// argument and listeners with one, and each form of `Send` reaches only its own kind. A listener is a callback object:
// copies of it are the same listener, which is how `UnListen` finds it again.
//
//   QOREventManager::callback<std::string> loaded = [](const std::string& scene) { … };
//   QOREventManager::On("SCENELOADER_DONE", loaded);
//
// The scene loader announces SCENELOADER_START, SCENELOADER_BEGAIN and SCENELOADER_DONE here.
#pragma once

#include <algorithm>
#include <any>
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class QOREventManager {
public:
  template <class... Argument>
  class callback {
  public:
    template <class Function>
      requires std::invocable<Function&, const Argument&...>
    callback(Function function) : function_(std::make_shared<std::function<void(const Argument&...)>>(function)) {}
    void operator()(const Argument&... argument) const { (*function_)(argument...); }
    friend bool operator==(const callback& a, const callback& b) { return a.function_ == b.function_; }

  private:
    std::shared_ptr<std::function<void(const Argument&...)>> function_;
  };

  // A listener that is added twice is called twice. All listeners with an argument that share a key take the same type;
  // another one throws std::bad_any_cast, here and in `Send`.
  template <class... Argument> static void On(const std::string& key, const callback<Argument...>& listener) {
    auto& listeners = table<Argument...>()[key];
    if (!listeners.empty()) listeners.front().template as<Argument...>();
    listeners.push_back({listener, false});
  }
  // Takes back the latest `On` of that listener, if there was one.
  template <class... Argument> static void UnListen(const std::string& key, const callback<Argument...>& listener) {
    remove(key, listener, false);
  }

  // Listens to the next `Send` without an argument alone.
  static void OnOnce(const std::string& key, const callback<>& listener) { table<>()[key].push_back({listener, true}); }
  static void UnListenOnce(const std::string& key, const callback<>& listener) { remove(key, listener, true); }

  // Calls those who listen now, also those who leave meanwhile. False when nobody listens. What a listener throws ends
  // the delivery and reaches the sender.
  template <class... Argument> static bool Send(const std::string& key, const Argument&... argument) {
    const auto listeners = table<Argument...>()[key];
    for (const Listener& listener : listeners) listener.template as<Argument...>()(argument...);
    for (const Listener& listener : listeners) {
      if (listener.once) remove(key, listener.template as<Argument...>(), true);
    }
    return !listeners.empty();
  }

private:
  struct Listener {
    std::any function;
    bool once;
    template <class... Argument> const callback<Argument...>& as() const {
      return std::any_cast<const callback<Argument...>&>(function);
    }
  };
  using Table = std::map<std::string, std::vector<Listener>>;

  template <class... Argument> static Table& table() {
    static_assert(sizeof...(Argument) < 2);
    return callbacks()[sizeof...(Argument)];
  }
  // One table for listeners without an argument, one for those with.
  static std::array<Table, 2>& callbacks() {
    static std::array<Table, 2> tables;
    return tables;
  }

  template <class... Argument>
  static void remove(const std::string& key, const callback<Argument...>& listener, bool once) {
    auto& listeners = table<Argument...>()[key];
    const auto latest = std::find_if(listeners.rbegin(), listeners.rend(), [&](const Listener& other) {
      return other.once == once && other.template as<Argument...>() == listener;
    });
    if (latest != listeners.rend()) listeners.erase(std::next(latest).base());
  }
};
