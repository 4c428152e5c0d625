// The social network: logging in with it, sharing links, and events for the operator's statistics.
//
// The player is asked one thing at a time: a second login or sharing takes the place of the first, which is not
// answered any more.
#pragma once

#include "engine/drawing/picture.h"

#include <functional>
#include <string>

struct FacebookLib {
  // `callback` is called whether or not there is a social network.
  static void Init(std::function<void()> callback);

  // Gives the player's id or, when they are not logged in, the error "cancel".
  static void Login(std::function<void(const std::string& error, const std::string& id)> callback);

  // The player's picture there; null if it can't be had.
  static void GetAvatar(const std::string& token, std::function<void(const PicturePtr& avatar)> next);

  // 0: the link was shared, 1: the player did not want to, 2: it failed.
  static void Sharing(const std::string& linkUri, std::function<void(int code)> callback);

  static void LogRegisterEvent(const std::string& type);
  static void logPurchaseEvent(float price, const std::string& currency, const std::string& packageName);
  static void logVipEvent(int vip);
  static void logOpenAllStore();
};
