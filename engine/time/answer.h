// What a question was answered, for a routine that waits for it:
//
//   const Answer<bool> again;
//   askPlayer(again.taker());
//   while (!again) co_await nextFrame();
//   if (*again) …
//
// The answer may come at once, or when nobody waits for it any more.
#pragma once

#include <functional>
#include <memory>
#include <optional>

template <class T> class Answer {
public:
  std::function<void(T)> taker() const {
    return [value = value_](T given) { *value = std::move(given); };
  }
  explicit operator bool() const { return value_->has_value(); }
  const T& operator*() const { return **value_; }

private:
  std::shared_ptr<std::optional<T>> value_ = std::make_shared<std::optional<T>>();
};
