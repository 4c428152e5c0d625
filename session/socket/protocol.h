// The names that client and game server agree on: what is pushed, requested and notified.
#pragma once

namespace Protocol {

using Name = const char* const;

namespace On {
// A namespace-level constexpr would be private to each source file that includes this; inline
// makes them share one object. Comparing a name with a std::string compares the text, but ==
// between two bare names compares addresses, which says nothing reliable about equal text.
inline constexpr Name JP = "JP";
inline constexpr Name LEAVE = "LEAVE";
inline constexpr Name MAINTAIN_MSG = "MAINTAIN_MSG";
inline constexpr Name CHATALL = "CHATALL";
inline constexpr Name CHATTO = "CHATTO";
inline constexpr Name MARQUEE = "MARQUEE";
inline constexpr Name ROOMMACSTATUS = "ROOMMACSTATUS";
inline constexpr Name RESERVEDMAC = "RESERVEDMAC";
inline constexpr Name UPDATECONFIG = "UPDATECONFIG";
inline constexpr Name NEW_GIFT = "NEW_GIFT";
inline constexpr Name MAIL = "MAIL";
inline constexpr Name BIGWIN = "BIGWIN";
// The text that travels is GAMESTATUS, not the constant's own name, so look for the text when
// following a message from the server's side.
inline constexpr Name GAMESTATEUPDATE = "GAMESTATUS";
inline constexpr Name CASH_IN = "CASH_IN";
inline constexpr Name CASH_OUT = "CASH_OUT";
inline constexpr Name UPDATEASSET = "UPDATEASSET";
inline constexpr Name OFFICIALREDEEMCODE = "OFFICIALREDEEMCODE";
// Here too text and constant differ: a push called TRANSFER is the one that this matches.
inline constexpr Name SEND2PLAYER = "TRANSFER";
inline constexpr Name UPDATEMENTOR = "UPDATEMENTOR";
}  // namespace On

namespace Request {
// Has the same text as connectorAuth. Whatever goes by the route alone, such as the list of
// ReconnectRoad, can't tell the two apart, and a changed route must be changed in both.
inline constexpr Name connector = "connector.authHandler.auth";
inline constexpr Name connectorAuth = "connector.authHandler.auth";
// ReconnectRoad::forget compares beginnings, so the text up to the last dot stands for a whole
// group: "lobby.centerHandler." takes every request from here down to getOnlineList out of its
// list.
inline constexpr Name lobbyEntry = "lobby.centerHandler.entry";
inline constexpr Name act = "lobby.centerHandler.active";
inline constexpr Name checkTel = "lobby.centerHandler.checkTEL";
inline constexpr Name bindTel = "lobby.centerHandler.bindTEL";
inline constexpr Name showReplayNickname = "lobby.centerHandler.showReplayNickname";
inline constexpr Name showLoginTime = "lobby.centerHandler.showLoginTime";
inline constexpr Name autoExchange = "lobby.centerHandler.autoExchange";
inline constexpr Name getOnlineState = "lobby.centerHandler.getOnlineState";
inline constexpr Name updateNickname = "lobby.centerHandler.updateNickname";
inline constexpr Name updateIntroduction = "lobby.centerHandler.updateIntroduction";
// The route ends in avatarUpdated, with the words the other way round than in its neighbours.
inline constexpr Name updateAvatar = "lobby.centerHandler.avatarUpdated";
inline constexpr Name getRemind = "lobby.centerHandler.getRemind";
inline constexpr Name updateArchive = "lobby.centerHandler.updateArchive";
inline constexpr Name getArchive = "lobby.centerHandler.getArchive";
inline constexpr Name getReserved = "lobby.centerHandler.getReserved";
inline constexpr Name applySmsProtection = "lobby.centerHandler.applySmsProtection";
// This route is also the beginning of getOnlineState's. Forgetting "lobby.centerHandler.getOnline"
// therefore drops waiting requests of both.
inline constexpr Name getOnlineList = "lobby.centerHandler.getOnline";
inline constexpr Name getReviveTime = "assist.profitableHandler.getReviveTimes";
// Forgetting this route drops getReviveTime as well, since "getRevive" begins "getReviveTimes".
// The reverse leaves this one waiting.
inline constexpr Name getRevive = "assist.profitableHandler.getRevive";
// Likewise the beginning of getMentorReward's route, so the two can't be forgotten apart by
// passing this one.
inline constexpr Name getMentor = "assist.profitableHandler.getMentor";
inline constexpr Name apprenticeTo = "assist.profitableHandler.apprenticeTo";
inline constexpr Name checkMentorAndApprentices = "assist.profitableHandler.checkMentorAndApprentices";
inline constexpr Name getMentorReward = "assist.profitableHandler.getMentorReward";
inline constexpr Name quitMentor = "assist.profitableHandler.quitMentor";
inline constexpr Name quitApprentice = "assist.profitableHandler.quitApprentice";
inline constexpr Name getDownline = "assist.profitableHandler.getDownline";
inline constexpr Name getMailList = "assist.mailHandler.getList";
inline constexpr Name getMailContent = "assist.mailHandler.getContent";
// The route says getAttachment. That of getLuckyAttachment doesn't begin so, and forgetting this
// one leaves it alone.
inline constexpr Name getMailPackage = "assist.mailHandler.getAttachment";
inline constexpr Name deleteMail = "assist.mailHandler.delete";
inline constexpr Name getLuckyAttachment = "assist.mailHandler.getLuckyAttachment";
// The middle part is a plain "assist" here and in safeGold, so a prefix that names one of the
// handlers of "assist" doesn't reach these two.
inline constexpr Name getSafeState = "assist.assist.getSafeState";
inline constexpr Name safeGold = "assist.assist.safeGold";
inline constexpr Name getMarquee = "assist.messageHandler.getMarqueeList";
inline constexpr Name chatTo = "assist.socialHandler.chatTo";
inline constexpr Name cry2GM = "assist.socialHandler.cry";
inline constexpr Name getChatUnreadList = "assist.socialHandler.getChatUnreadUserList";
inline constexpr Name getChatUnreadMSG = "assist.socialHandler.getChatUnreadMSG";
// The slot routes form two groups, four under gameHandler and then seven under macHandler. The
// prefix "slotGame." covers both, but not GoldMarySpin, which lies under "gemGame.".
inline constexpr Name slotThemeEntry = "slotGame.gameHandler.entryTheme";
inline constexpr Name slotThemeExit = "slotGame.gameHandler.exitTheme";
inline constexpr Name slotGetPlayer = "slotGame.gameHandler.getThemePlayer";
inline constexpr Name slotGetReel = "slotGame.gameHandler.getThemeInfo";
inline constexpr Name slotMacInfo = "slotGame.macHandler.getMacInfo";
inline constexpr Name slotMacEntry = "slotGame.macHandler.entryMAC";
inline constexpr Name slotMacExit = "slotGame.macHandler.exitMAC";
inline constexpr Name slotMacBuy = "slotGame.macHandler.buyMAC";
inline constexpr Name slotMacSpin = "slotGame.macHandler.spin";
inline constexpr Name slotMacGamble = "slotGame.macHandler.gamble";
inline constexpr Name slotMacReplay = "slotGame.macHandler.replay";
inline constexpr Name GoldMarySpin = "gemGame.goldBarHandler.spin";
inline constexpr Name centerSessionGet = "center.sessionHandler.get";
inline constexpr Name centerSessionDel = "center.sessionHandler.del";
inline constexpr Name centerSessionAck = "center.sessionHandler.ack";
}  // namespace Request

namespace Notify {
// Begins like the lobby requests. Its "leave" in small letters is not the push LEAVE: comparing
// the texts heeds case.
inline constexpr Name logout = "lobby.centerHandler.leave";
inline constexpr Name setChatIsRead = "assist.socialHandler.setChatIsRead";
}  // namespace Notify

}  // namespace Protocol
