// Keeps a second press from sending a second request.
//
//   if (guard_.isLoading()) return;
//   webserver.bindAgency(*this, gid, code, guard_.until([this](int error, const JSON&) { … }));
//
// The guard is LOADING from `until` on, and the callback carries it: it is IDLE again just before the callback runs,
// whatever the answer, and also when the callback is thrown away unanswered. Nobody sets it back by hand.
#pragma once

#include <memory>

class LoadingGuard {
public:
  enum class STATE { IDLE, LOADING };

  STATE state() const {
    const auto isOpen = request_.lock();
    return isOpen && *isOpen ? STATE::LOADING : STATE::IDLE;
  }
  bool isLoading() const { return state() == STATE::LOADING; }

  template <class Function> auto until(Function answer) {
    const auto isOpen = std::make_shared<bool>(true);
    request_ = isOpen;
    return [isOpen, answer = std::move(answer)](const auto&... arguments) {
      *isOpen = false;
      answer(arguments...);
    };
  }

private:
  std::weak_ptr<bool> request_;
};
