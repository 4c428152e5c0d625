// The smallest live game, as the client plays it. Its scene is 8900/8900.layout.xml.
#pragma once

#include "table_games/kit/chips.h"
#include "table_games/kit/table_scene.h"

// Reads a table as CoinTable::listed() writes it. The limits are assigned anew before the chips
// are appended, so reading a record again does not double the chips.
struct CoinTableInfo : TableInfo {
  void read(const JSON& record, int /*level*/) override {
    maxPlayer = record["maxPlayer"].i();
    curPlayer = record["curPlayer"].i();
    limitGold = record["minGold"].l();
    limits = {{.areas = {{10, 1000}, {10, 1000}}, .maxTotal = 1000}};  // for VIP 0 alone
    for (const auto& [name, chip] : record["chips"]) limits[0].chips.push_back(chip.l());
  }
};

// Gives the shared table session the routes, bet checks and record format of this game. It passes
// round pushes on unread; the scene interprets them.
class CoinSession : public TableSession {
public:
  CoinSession() : TableSession(ownSettings()) {}

  // The service sends the stakes as a list by area, so 100 on tails arrives as [0, 100].
  static Bet stakesOf(const JSON& round) { return {{0, round["stakes"][0].l()}, {1, round["stakes"][1].l()}}; }
  Hook<void(const JSON&)> onReceiveRoundInfo;

private:
  // Static, because the result is needed for the base constructor, before this object exists.
  static Settings ownSettings() {
    using enum BetRules::Check;
    return {.entryGame = {"coin.entryGame"},
            .entryTable = {"coin.entry"},
            .exitTable = {"coin.exit"},
            .betTable = {"coin.bet", {TooLate}},
            .syncRoundInfo = {"coin.sync"},
            .makeTable = [] { return std::make_unique<CoinTableInfo>(); },
            .betRules = {.chipChecks = {AreaRange, Gold}, .wholeChecks = {Gold}, .sendChecks = {TotalMaximum}},
            .lastBetKey = "COIN_BETINFO{0}"};
  }
  void listenEvent() override {
    On("ROUNDINFO", [this](const JSON& round) { onReceiveRoundInfo(round); });
    On("TABLESTATUS", [this](const JSON& payload) { takeTableStatus(payload); });
    On("LEAVETABLE", [this](const JSON& payload) { takeLeaveTable(payload); });
  }
  JSON betBody(const Bet& bet) const override { return {{"betInfo", BetForm::pairs().write(bet)}}; }
  Bet readRunningBet(const JSON& reply) const override { return stakesOf(reply); }
};

// Keeps no account of the round of its own: entry, push and sync all end in take(), which replaces
// what is shown with the service's record.
class CoinScene : public TableScene {
public:
  static void describe(ClassTable<CoinScene>& table) {
    table.base<TableScene>().field("pile", &CoinScene::pile).operation("bet", &CoinScene::bet);
  }

  CoinSession& session() const { return static_cast<CoinSession&>(*manager); }
  // Allows one accepted bet a round and stakes the second chip, 100 at the practice tables. If the
  // request can't be sent, the slip is cleared so that the chip does not stay behind as if laid.
  void bet(int area) {
    if (!isBetting || session().slip.acceptedTotal() > 0) return;
    session().slip.chooseChip(1);
    if (session().slip.add(area, session().player.gold) && !session().betTable()) session().slip.clear();
  }

  Ref<ChipStack> pile;
  bool isBetting = false;
  std::vector<std::string> pushes;  // round and state of each
  // Counts failed syncs as well as successful ones.
  int syncs = 0;

private:
  void install() override {
    session().onReceiveRoundInfo = [this](const JSON& round) {
      // Noted before the seat is checked, so pushes that reach a player without a seat are
      // recorded too, though they change nothing on the table.
      pushes.push_back(round["roundNO"].str() + "/" + round["state"].str());
      if (session().player.isAtTable()) take(round);
    };
    session().onBetCallback = [this](int, const JSON&) { show(); };
  }
  void tableEntered(TableSession::Entry, const JSON& reply) override { take(reply); }
  // Without this, bet() would go on accepting calls after the player has left.
  void tableLeft() override { isBetting = false; }
  void synced(int code, const JSON& reply) override {
    ++syncs;
    if (code == 0) take(reply);
  }

  void take(const JSON& round) {
    isBetting = round["state"].i() == 0;
    session().watch.begin(round["roundNO"].l());
    // The next record is due when this phase expires; 4 seconds of grace go on top before it
    // counts as late.
    session().watch.expect(round["expire"].l() + 4);
    // Overwrites the slip with the stakes the service holds for this player, so a chip it does not
    // know of is gone after the next record.
    session().slip.load(CoinSession::stakesOf(round));
    session().player.initAssetData(round["player"].json());
    show();
  }
  void show() {
    pile->show(session().slip.total(), session().slip.limits().chips);
    setPlayerState(session().slip.acceptedTotal() > 0 ? Playing : AtTable);
    showMoney();
  }
};
