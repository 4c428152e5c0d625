/*
 * Runs the button that grants a poor player gold or chips. Init maps the relief model to one of
 * three types, and setButtonType turns the type into the button's look and isWaiting_. ClickRevive
 * checks the terms again before it asks for the grant; ReviveCallBack then announces it, explains
 * a refusal or leads to phone binding. A change of the top bar's assets runs Init again, as wealth
 * decides too.
 */
#include "lobby/bank/relief_button.h"

#include "account/screens/bind_phone_ui.h"
#include "engine/widgets/button.h"
#include "lobby/top_bar/top_ui.h"
#include "models/bank/bank.h"
#include "models/bank/revive.h"
#include "models/player/user.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/root/text_table.h"
#include "shell/windows/window_manager.h"

namespace {

TextTable texts() { return global().tool.texts("lobby", "Relief"); }

bool isPoorEnough() {
  return user().vipRule().checkReviveUpBound(topUI().gold_value(), topUI().chip_value(), bank().goldInCase);
}

void offerPhoneBinding(const Tracked& owner) {
  // The closure keeps a reference to the owner, which therefore has to exist for as long as the
  // prompt may answer.
  bindPhoneWindow().BindPhoneMsg(owner, [&owner](bool goes) {
    if (goes) bindPhoneWindow().OpenBind(owner, false);
  });
}

}  // namespace

void LobbyReviveUI::describe(ClassTable<LobbyReviveUI>& table) {
  table.field("btn", &LobbyReviveUI::btn_)
      .field("canGetAni_obj", &LobbyReviveUI::canGetAni_obj_)
      .operation("ClickRevive", &LobbyReviveUI::ClickRevive);
}

void LobbyReviveUI::Install() {
  topUI().onTopAssetChange.add(*this, [this] { Init(); });
  Init();
}

void LobbyReviveUI::Init() {
  const Revive& relief = revive();
  btn_->node().setShown(relief.maxCount != 0);
  // UsedUp is tested first: with no grants left, the time no longer matters.
  setButtonType(!relief.hasGrantsLeft() ? Type::UsedUp : relief.isDue() ? Type::Due : Type::Waiting);
}

void LobbyReviveUI::setButtonType(Type type) {
  isWaiting_ = type == Type::Waiting;
  // Due alone is not enough: a player with too much money keeps that type but gets a disabled
  // button without the animation. As isWaiting_ stays false, a click can still explain why.
  const bool gives = type == Type::Due && revive().hasGrantsLeft() && isPoorEnough();
  btn_->setState(gives ? Button::Normal : Button::Disabled);
  canGetAni_obj_->setShown(gives);
}

void LobbyReviveUI::ClickRevive() {
  if (isWaiting_ || guard_.isLoading()) return;
  if (!revive().isDue() || !revive().hasGrantsLeft() || !isPoorEnough()) {
    explainRefusal();
    // explainRefusal may have set Waiting, which would silence the next click; cleared, the button
    // explains itself again.
    isWaiting_ = false;
  } else if (!user().is_verify()) {
    offerPhoneBinding(*this);
  } else {
    revive().getRevive(*this, guard_.until(std::bind_front(&LobbyReviveUI::ReviveCallBack, this)));
  }
}

void LobbyReviveUI::ReviveCallBack(int code, std::int64_t gold, std::int64_t chip) {
  constexpr int needsPhone = 400;
  if (code == 0) return announce(gold, chip);
  if (code == Revive::notNow) return explainRefusal();
  if (code == needsPhone) return offerPhoneBinding(*this);
  WindowManager::Alert(texts().format("refused_format", code));
  Init();
}

void LobbyReviveUI::explainRefusal() {
  const auto explain = [this](Type type, const char* message) {
    setButtonType(type);
    WindowManager::Prompt(texts().message(message));
  };
  // Wealth is named first, even when the grants are used up as well. Passing Due does not enable
  // the button, since setButtonType asks isPoorEnough again.
  if (!isPoorEnough()) explain(Type::Due, "tooRich");
  else if (revive().hasGrantsLeft()) explain(Type::Waiting, "notRightTime");
  else explain(Type::UsedUp, "getMax");
}

void LobbyReviveUI::announce(std::int64_t gold, std::int64_t chip) {
  // A grant has just been given, so Due is not considered; what is left decides between the other
  // two.
  setButtonType(revive().hasGrantsLeft() ? Type::Waiting : Type::UsedUp);
  // With one amount at 0 the sum is simply the other: 500 gold and 0 chips read as 500. With both,
  // it is their total under the gold sign.
  const char* format = gold < 1 ? "reviveDoneChip_format" : chip < 1 ? "reviveDoneGold_format" : "reviveDone_format";
  global().bgmManager->playCoins();
  // The top bar owns what follows: it is told also when the lobby has been left meanwhile.
  WindowManager::Prompt(topUI(), {.content = texts().format(format, gold + chip),
                                  .next = [] { topUI().refreshMoney(); },
                                  .alwaysGoesOn = true,
                                  .sign = {gold < 1 ? "chip" : "sign_gold", formatNumber(gold + chip, "N0")}});
}
