// How money is written in each game and room, as the operator has configured it.
//
//   formatNumber(win, common().getSlotGameValueFormat())
//
// A format is a code of `formatNumber`, such as "N2". The list that the operator publishes has an entry for the lobby
// and one for each game that differs from it:
//
//   [{"gameID": "lobby", "value": ["N0", "N2"]}, {"gameID": "8000", "valueDic": [["A", "N2"]]}]
//
// "value" has a code for each room, from room 0 on; "valueDic" one for each type of room, in table games. Whatever the
// list lacks is written as in the lobby, and what that lacks as whole numbers.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "session/json/json.h"

class ValueFormats {
public:
  // Takes over a list; an entry that is none is left out.
  void InstallValueFormat(const JSON& list);

  std::string getValueFormat(int room) const;
  std::string getGameValueFormat(const std::string& gameID, int room) const;
  // Whether it shows decimals. A game that has no format for the room shows none, whatever the lobby does.
  bool checkLobbyIsFloat(int room) const { return checkGameValueIsFloat(lobby, room); }
  bool checkGameValueIsFloat(const std::string& gameID, int room) const;

  // ---- of the slot game that is being played; chosen while its scene prepares
  void setTargetSlotGameForValueFormat();
  const std::string& getSlotGameValueFormat() const { return targetSlotGameValueFormat_; }
  bool checkSlotGameValueIsFloat() const;

  // ---- of the table game that is being played; chosen on entering a room, released on leaving it
  void SetTargetPluginGameForValueFormat();
  void ReleaseTargetPluginGameForValueFormat() { targetPluginGameValueFormat_ = getValueFormat(0); }
  const std::string& getPluginGameValueFormat() const { return targetPluginGameValueFormat_; }
  bool checkPluginGameValueIsFloat() const;

  // The rooms have names too. Empty for one that there isn't.
  virtual std::string returnRoomName(int) const { return ""; }

protected:
  ~ValueFormats() = default;

private:
  static constexpr const char* lobby = "lobby";

  struct VALUE_FORMAT {
    std::vector<std::string> format;                // by room
    std::map<std::string, std::string> format_dic;  // by type of room
    bool byType = false;                            // which of the two it has
  };
  static bool read(const JSON::Value& entry, VALUE_FORMAT& into);
  const std::string* find(const std::string& gameID, int room) const;

  std::map<std::string, VALUE_FORMAT> valueFormat_dic_;  // by game; the lobby's among them
  std::string targetSlotGameValueFormat_, targetPluginGameValueFormat_;
};

// Those of the present session, for models, which know no windows; screens say `common()`. There must be some.
ValueFormats& valueFormats();
