// What the client knows of other players: their cards, and how many of their messages are unread. There is no chat to
// read them in.
//
//   chat().getPlayerData(*this, gid, "", false, [this](const Chat::Card& card) { if (card) show(card->nickname); });
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class Chat : public ChatService, LoginPart {
public:
  struct PlayerListData {
    std::string gid, nickname;
    std::string flags;  // at the positions of `USERDATA::Flag`
    bool canShowReplay = true;  // name and picture may stand beside a replay

    char flag(std::size_t index) const { return index < flags.size() ? flags[index] : '0'; }
  };
  using Card = std::optional<PlayerListData>;

  explicit Chat(QOR& session) : LoginPart(session) {}

  int newChat() const { return newChat_; }
  void setNewChat(int count) override { onCountValueChange(newChat_ = count); }
  Event<int> onCountValueChange;

  bool checkIsBlack(const std::string& /*gid*/) const { return false; }  // nobody can be put on the black list

  // By gid or, if that is empty, by nickname. It answers once: within the call for the own gid and for nobody, else
  // after asking the server. There is no card when that fails.
  void getPlayerData(const Tracked& owner, const std::string& gid, const std::string& nickname, bool needNickname,
                     std::function<void(const Card&)> next);

private:
  int newChat_ = 0;
};

// That of the present session.
Chat& chat();
