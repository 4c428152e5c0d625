// Rows, tiles and windows that are used again and again: copies of one template, each with the component T.
//
// A window that shows a list keeps a hidden row as its template and makes the pool when it first fills the list. To
// fill it again it takes all rows back, hides them, and pulls one for each entry. The copies stand beside the template,
// hidden as it is; the pool itself never shows, hides, moves or destroys one.
//
//   rows = EntityPool<MailRow>(*row_template, 2, true);
//   rows.PushAll([](MailRow& row) { row.node().hide(); });
//   for (const Mail& mail : mails) rows.Pull()->show(mail);
#pragma once

#include "engine/layouts/layout.h"

template <class T>
class EntityPool {
public:
  using EntityHandler = std::function<void(T&)>;

  // An empty pool, which has nothing to give.
  EntityPool() = default;
  // `initHandler` is called once for each copy, also for those made later.
  EntityPool(Node& original, int size, bool autoResize, EntityHandler initHandler = {})
      : template_(original), autoResize_(autoResize), initHandler_(std::move(initHandler)) {
    for (int i = 0; i < size; ++i) add();
  }

  int size() const { return static_cast<int>(list_.size()); }
  int usingCount() const { return static_cast<int>(std::count(statelist_.begin(), statelist_.end(), false)); }
  // All of them, free or in use, in the order in which they were made.
  const std::vector<Ref<T>>& list() const { return list_; }
  bool IsUsing(const T& entity) const {
    const auto place = placeOf(entity);
    return place < list_.size() && !statelist_[place];
  }

  // The first free one. When there is none the pool makes another or, if it may not grow, gives null.
  T* Pull() {
    auto place = static_cast<std::size_t>(std::find(statelist_.begin(), statelist_.end(), true) - statelist_.begin());
    if (place == list_.size() && (!autoResize_ || !template_)) return nullptr;
    if (place == list_.size()) add();
    statelist_[place] = false;
    return list_[place].get();
  }
  void Push(const T& entity) {
    const auto place = placeOf(entity);
    if (place < list_.size()) statelist_[place] = true;
  }
  // Takes back all that are in use, each after it was handed to `handler`.
  void PushAll(const EntityHandler& handler) {
    for (std::size_t i = 0; i < list_.size(); ++i) {
      if (statelist_[i]) continue;
      if (T* entity = list_[i].get()) handler(*entity);
      statelist_[i] = true;
    }
  }

  // Destroys the copies and leaves an empty pool.
  void Dispose() {
    const auto old = std::exchange(*this, {});
    for (const Ref<T>& entity : old.list_) {
      if (entity) entity->node().destroy();
    }
  }

private:
  std::size_t placeOf(const T& entity) const {
    return static_cast<std::size_t>(std::find(list_.begin(), list_.end(), &entity) - list_.begin());
  }
  void add() {
    Node& copy = copyOf(*template_);
    T* entity = copy.get<T>();
    if (!entity) entity = &copy.add<T>();
    list_.push_back(entity);
    statelist_.push_back(true);
    if (initHandler_) initHandler_(*entity);
  }

  Ref<Node> template_;
  bool autoResize_ = false;
  std::vector<Ref<T>> list_;
  std::vector<bool> statelist_;  // true: free
  EntityHandler initHandler_;
};
