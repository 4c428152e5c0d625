// The words of the fishing server.
#pragma once

namespace FishingProtocol {

namespace Request {
inline constexpr const char* GET_ROOMRULES = "fishing.roomHandler.getRoomRules";
inline constexpr const char* ENTRY_GAME = "fishing.gameHandler.entryGame";
inline constexpr const char* EXIT_GAMEROOM = "fishing.gameHandler.exitGame";
inline constexpr const char* GET_GAMEPLAYER = "fishing.gameHandler.getGamePlayers";
inline constexpr const char* UPGRADE_BARBETTE = "fishing.gameHandler.upgrateBarbette";
inline constexpr const char* ENTRY_TABLE = "fishing.tableHandler.entry";
inline constexpr const char* EXIT_TABLE = "fishing.tableHandler.exit";
inline constexpr const char* RETRIEVE = "fishing.tableHandler.retrieve";
inline constexpr const char* SYNC_EVENTS = "fishing.tableHandler.syncEvents";
inline constexpr const char* SYNC_TIME = "connector.syncTime.getServerTime";
inline constexpr const char* EXIT_GAME = "center.centerHandler.exit";  // a notice, without an answer
}  // namespace Request

namespace On {
inline constexpr const char* TABLE_STATE = "TABLE_STATE";    // which seats of the room are taken
inline constexpr const char* AQUARIUM = "AQUARIUM";          // groups of fish
inline constexpr const char* MIGRATION = "MIGRATION";        // a wave
inline constexpr const char* SEATINGS = "SEATINGS";          // the four seats
inline constexpr const char* TABLE_EVENTS = "TABLE_EVENTS";  // shots, catches and seats of one tick of the server
inline constexpr const char* LEAVE_GAME = "LEAVE_GAME";      // the server has dropped the player
}  // namespace On

}  // namespace FishingProtocol
