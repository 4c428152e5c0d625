// The part of the common panels that takes the player into a slot game, from wherever he is.
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/windows/window_manager.h"

// Takes the player into a room in three stages: GoTargetGame turns down what can't be done and has
// the download checked, leaveFor gets him out of where he is, and the Journey enters the game. The
// Journey is copied into each callback, since these may run after the function that made them has
// returned. Its `stay` is empty until leaving has begun; a refused entry and giving up call it
// before they report.
struct CommonManager::Journey {
  std::string gameID;
  int room;
  JSON replay;
  std::function<void(int)> next;
  std::function<void()> stay = {};  // lets back and home work again

  void enter(const std::string& fromGame) const {
    global().navigation.EnterSlotGame(gameID, true, replay, [*this, fromGame](bool enters) {
      if (enters) setRoom(fromGame);
      else if (stay) stay();
      next(enters ? entered : refused);
    });
  }

  // The player keeps his room until nothing can go wrong any more; the game's scene asks for it first of all.
  void setRoom(const std::string& fromGame) const {
    auto* background = global().lobbyBG ? global().lobbyBG->get<LobbyBackground>() : nullptr;
    if (background) background->SetRoom(fromGame, room, true, false, false);
  }

  void giveUp() const {
    if (stay) stay();
    global().navigation.resetCheckGameHaveDownload();
    next(refused);
  }
};

void CommonManager::GoTargetGame(const Tracked& owner, const std::string& gameID, int room, const JSON& replay,
                                 std::function<void(int)> next) {
  // Outcomes reach the caller through this function, which drops them once the asker is gone. It
  // owns `next`, so later callbacks can hold copies of it.
  const auto tell = [asker = Ref<const Tracked>(owner), next = std::move(next)](int code) {
    if (asker && next) next(code);
  };
  // This captures by reference and so must only be called within GoTargetGame; the callback of the
  // alert takes its own copy of `tell`. The caller hears of the refusal only through that
  // callback.
  const auto refuse = [&](const char* key) {
    WindowManager::Alert(*this, msg_json.message(key), [tell] { tell(refused); });
  };
  const SlotService& slots = *global().QOR->slot;
  const NOWSTATE state = global().navigation.state;
  const bool isThere = slots.local_game_id == gameID && slots.local_room_no == room;
  if (state == NOWSTATE::MAC_PLAY || state == NOWSTATE::PLUGINGAME_PLAY) {
    WindowManager::Prompt(msg_json.message("playing_msg"), false);
    return tell(refused);
  }
  // In the very room he asks for, a player at a machine is refused, while one among the machines
  // gets the replay through the event and counts as there already. Another room of the same game
  // matches neither test and becomes a journey.
  if (state == NOWSTATE::MAC_IDLE && isThere) return refuse("inGame_msg");
  if (state == NOWSTATE::MACLOBBY && isThere) {
    onEnterSameGameMacEvent(replay);
    return tell(thereAlready);
  }
  const GameInfo* game = slots.getGameData(gameID);
  if (!game || game->scene.empty()) return refuse("commingSoon_msg");
  if (game->state != 0) return refuse("gameClose_msg");

  const Journey journey{gameID, room, replay, tell};
  // If the panels have ended meanwhile, the journey can still give up, as it carries all it needs
  // for that.
  global().navigation.checkSlotGameHaveDownload(game->scene, game->name, [self = Ref(this), journey](bool agreed) {
    if (self && agreed) self->leaveFor(journey);
    else journey.giveUp();
  });
}

void CommonManager::leaveFor(const Journey& wish) {
  using enum UserService::USERSTATE;
  SlotService& slots = *global().QOR->slot;
  Navigation& navigation = global().navigation;
  const auto position = global().QOR->user->getUserState();
  // A second departure must not start while one is under way; `stay` is still empty here, so
  // giving up leaves the first one alone.
  if (navigation.isLeaving()) return wish.giveUp();
  if (position == LOBBY) return wish.enter("0");
  Journey journey = wish;
  // `stay` has to be set before the callbacks below copy the journey, or their copies could not
  // make back and home work again.
  journey.stay = navigation.beginToLeave();
  if (position == SLOT_LOBBY) {
    const std::string game = slots.local_game_id;
    return slots.GameExit(*this, game, slots.local_room_no, [journey, game](int error) {
      if (error == 0) journey.enter(game);
      else global().QOR->error_callback();
    });
  }
  // A machine and another lobby are left through the handler for home; without one, or from any
  // other position, the journey ends here.
  const Navigation::LeaveHandler leave = navigation.OnHomeEvent;
  if (!leave || (position != SLOT_MAC && position != OTHER_LOBBY)) return journey.giveUp();
  leave([journey, game = position == SLOT_MAC ? slots.local_game_id : "0"](const JSON&, bool back) {
    if (back) journey.enter(game);
    else journey.giveUp();
  });
}
