// What the player asks the web API about best spins.
#include "engine/base/owned.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"

void User::getEgoList(const Tracked& owner, TakeEgoData next) { loadBestSpins(owner, gid, egoData, std::move(next)); }

void User::getOtherPlayerEgoList(const Tracked& owner, const std::string& otherGID, TakeEgoData next) {
  loadBestSpins(owner, otherGID, otherPlayerEgoData, std::move(next));
}

void User::loadBestSpins(const Tracked& owner, const std::string& whose, EgoData& into, TakeEgoData next) {
  // The request belongs to the user, not to the owner, so `into`, which both callers take from the
  // user's own members, is filled even if the object that waits is gone.
  qor.webserver->getEgoList(*this, whose, [&into, next = owned(owner, next)](int error, const JSON& answer) {
    if (error == 0) into.read(answer);
    next(error == 0 ? &into : nullptr);
  });
}

void User::setFavorite(const Tracked& owner, Done next) {
  const auto take = [this, next = owned(owner, next)](int, const JSON& answer) {
    // Marks are cleared first, so an id in both lists ends up marked.
    for (const auto& [name, id] : answer["uncheck"]) egoData.mark(id.str(), false);
    for (const auto& [name, id] : answer["check"]) egoData.mark(id.str(), true);
    next();
  };
  qor.webserver->setFavorite(*this, gid, egoData.spinIDs(false), egoData.spinIDs(true), take);
}

void User::getEgoReplay(const Tracked& owner, const std::string& spinID, Completion next) {
  // The reply changes nothing in the user, so the request can belong to the owner itself.
  qor.webserver->getEgoReplay(owner, spinID, std::move(next));
}

void User::getEgoConfig() {
  qor.webserver->getEgoConfig(*this, gid, [this](int error, const JSON& answer) {
    // A failure clears the strategy but leaves minMultiple as it was.
    egoData.strategy = error == 0 ? answer["strategy"].str() : "";
    if (error == 0) egoData.minMultiple = answer["minMultiple"].i();
  });
}

void User::setEgoConfig(const Tracked& owner, TakeCode next) {
  const auto take = [next = std::move(next)](int error, const JSON&) { next(error); };
  // Sends what egoData holds now, so the caller has to change it there before.
  qor.webserver->setEgoConfig(owner, gid, egoData.minMultiple, egoData.strategy, take);
}
