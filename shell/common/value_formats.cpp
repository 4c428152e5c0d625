/*
 * Keeps the published formats by game and answers which code applies to a room. Lookups go through
 * `find`, which gives null for an unknown game or room, and the callers decide what that means:
 * the lobby's code, "N0", or no decimals. The codes for the games being played are copied into two
 * strings when chosen, so a newly installed list doesn't change them until they are chosen again.
 */
#include "shell/common/value_formats.h"

#include "engine/base/log.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/root/global.h"

// The old list goes first, so games missing from the new one fall back to the lobby. If two
// entries name the same game, the later one stands.
void ValueFormats::InstallValueFormat(const JSON& list) {
  valueFormat_dic_.clear();
  for (const auto& [name, entry] : list) {
    VALUE_FORMAT format;
    if (read(entry, format)) valueFormat_dic_[entry["gameID"].str()] = std::move(format);
    else logWarning("not a value format: ", entry.ToString());
  }
}

// An entry needs a gameID, and each list that it has must be an array. One with neither list
// passes and falls back to the lobby. A single pair with fewer than two parts rejects the entire
// entry.
bool ValueFormats::read(const JSON::Value& entry, VALUE_FORMAT& into) {
  const JSON::Value &codes = entry["value"], &types = entry["valueDic"];
  into.byType = types.exist();
  if (entry["gameID"].str().empty() || (codes.exist() && !codes.isArray()) || (into.byType && !types.isArray())) {
    return false;
  }
  for (const auto& [name, code] : codes) into.format.push_back(code.str());
  for (const auto& [name, pair] : types) {
    if (pair.count() < 2) return false;
    into.format_dic[pair[0].str()] = pair[1].str();
  }
  return true;
}

const std::string* ValueFormats::find(const std::string& gameID, int room) const {
  const auto game = valueFormat_dic_.find(gameID);
  if (game == valueFormat_dic_.end() || room < 0 || room >= std::ssize(game->second.format)) return nullptr;
  return &game->second.format[static_cast<std::size_t>(room)];
}

std::string ValueFormats::getValueFormat(int room) const {
  const std::string* code = find(lobby, room);
  return code ? *code : "N0";
}

// With the lobby at ["N0", "N2"] and a game that has only "valueDic", room 1 finds no code of its
// own and gets the lobby's "N2".
std::string ValueFormats::getGameValueFormat(const std::string& gameID, int room) const {
  const std::string* code = find(gameID, room);
  return code ? *code : getValueFormat(room);
}

// The same room 1 gives false here, as the lobby is not consulted. Any code other than "N0" counts
// as showing decimals.
bool ValueFormats::checkGameValueIsFloat(const std::string& gameID, int room) const {
  const std::string* code = find(gameID, room);
  return code && *code != "N0";
}

void ValueFormats::setTargetSlotGameForValueFormat() {
  const SlotService& slot = *global().QOR->slot;
  targetSlotGameValueFormat_ =
      slot.local_game_id.empty() ? getValueFormat(0) : getGameValueFormat(slot.local_game_id, slot.local_room_no);
}

bool ValueFormats::checkSlotGameValueIsFloat() const {
  const SlotService& slot = *global().QOR->slot;
  return slot.local_game_id.empty() ? checkLobbyIsFloat(0)
                                    : checkGameValueIsFloat(slot.local_game_id, slot.local_room_no);
}

// The lobby's code for room 0 is set first, so each way out below that finds nothing better leaves
// a valid format.
void ValueFormats::SetTargetPluginGameForValueFormat() {
  ReleaseTargetPluginGameForValueFormat();
  const PluginGameService& game = *global().QOR->pluginGame;
  const auto known = valueFormat_dic_.find(game.local_game_id);
  if (game.local_game_id.empty() || known == valueFormat_dic_.end()) return;
  if (!known->second.byType) {
    targetPluginGameValueFormat_ = getGameValueFormat(game.local_game_id, game.local_room_no);
    return;
  }
  // By type, the room number plays no part: with [["A", "N2"]] a room of type "A" gets "N2", and
  // type "B" keeps the lobby's code.
  const auto code = known->second.format_dic.find(game.local_room_type);
  if (code != known->second.format_dic.end()) targetPluginGameValueFormat_ = code->second;
}

bool ValueFormats::checkPluginGameValueIsFloat() const {
  const PluginGameService& game = *global().QOR->pluginGame;
  logInfo("我的廳別 :  ", game.local_room_no);
  return game.local_game_id.empty() ? checkLobbyIsFloat(0)
                                    : checkGameValueIsFloat(game.local_game_id, game.local_room_no);
}
