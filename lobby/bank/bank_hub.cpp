/*
 * Runs the lobby's bank window: it opens what lies behind the tiles and keeps the red dots in step
 * with mail and gold transfers. Install subscribes to three counts and sets the dots once at the
 * start; OpenBank judges two tiles by the player's profile each time it opens the window.
 */
#include "lobby/bank/bank_hub.h"

#include "engine/widgets/button.h"
#include "lobby/bank/gift_code.h"
#include "models/bank/send.h"
#include "models/player/user.h"
#include "models/social/mail.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"

namespace {

constexpr int barredState = 99;

// The tile needs a Button and children named face, what and why_not. Switched off, it fades to
// 0.35 and shows why_not in place of what.
void switchTile(const Node& tile, bool on) {
  tile.get<Button>()->setUsable(on);
  tile.find("face")->setAlpha(on ? 1 : 0.35f);
  tile.find("what")->setShown(on);
  tile.find("why_not")->setShown(!on);
}

}  // namespace

void LobbyBankUI::describe(ClassTable<LobbyBankUI>& table) {
  table.base<WindowBase>()
      .field("codeUI", &LobbyBankUI::codeUI_)
      .field("buy_tile", &LobbyBankUI::buy_tile_)
      .field("masterData_tile", &LobbyBankUI::masterData_tile_)
      .field("bankRed_obj", &LobbyBankUI::bankRed_obj_)
      .field("tranRed_obj", &LobbyBankUI::tranRed_obj_)
      .field("mailRed_obj", &LobbyBankUI::mailRed_obj_)
      .operation("OpenBank", &LobbyBankUI::OpenBank)
      .operation("ClickSafe", &LobbyBankUI::ClickSafe)
      .operation("ClickCode", &LobbyBankUI::ClickCode)
      .operation("ClickStore", &LobbyBankUI::ClickStore)
      .operation("clickMasterData", &LobbyBankUI::clickMasterData)
      .operation("ClickTran", &LobbyBankUI::ClickTran)
      .operation("ClickMail", &LobbyBankUI::ClickMail);
}

void LobbyBankUI::Install() {
  // The count passed in is ignored: the bank button's dot depends on several sources, so a change
  // in one reads them all again.
  const auto follow = [this](int) { showRedDots(); };
  mail().onCountValueChange.add(*this, follow);
  goldTransfer().onSendMsgCountChange.add(*this, follow);
  goldTransfer().onReceiveMsgCountChange.add(*this, follow);
  showRedDots();
}

void LobbyBankUI::showRedDots() {
  const bool hasMail = mail().newMail() > 0;
  // The sum is taken before the comparison: 0 pending and 2 requests give a dot.
  const bool hasTransfers = goldTransfer().pendingCount() + goldTransfer().requestCount() > 0;
  mailRed_obj_->setShown(hasMail);
  tranRed_obj_->setShown(hasTransfers);
  bankRed_obj_->setShown(hasMail || hasTransfers);
}

void LobbyBankUI::OpenBank() {
  const USERDATA& profile = user().userdata;
  // A player in this state gets neither the window nor a message from here.
  if (profile.state == barredState) return;
  // Set before Open, so the window does not appear with tiles judged by an earlier profile. The
  // second tile works for an agent even without a master's code.
  switchTile(*buy_tile_, !profile.masterGID.empty());
  switchTile(*masterData_tile_, profile.isAgent || !profile.masterCode.empty());
  Open();
}

void LobbyBankUI::ClickSafe() { common().OpenSafe(); }
void LobbyBankUI::ClickCode() { codeUI_->OpenWindow(); }
void LobbyBankUI::ClickStore() { common().Open("masterBuyGoldUI"); }
void LobbyBankUI::clickMasterData() { common().Open("singleMasterUI"); }
void LobbyBankUI::ClickTran() { global().NoFunctionAction(); }
void LobbyBankUI::ClickMail() { global().NoFunctionAction(); }
