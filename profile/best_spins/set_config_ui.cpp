#include "profile/best_spins/set_config_ui.h"

#include "engine/text/label.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/widgets/choose_object_ui.h"
#include "shell/widgets/list_btn_item_ui.h"

namespace {

constexpr std::array strategies{"TIME", "SCORE"};
constexpr std::array multiples{10, 20, 50, 100};

int indexOf(const auto& choices, const auto& value, int otherwise) {
  const auto found = std::ranges::find(choices, value);
  return found == choices.end() ? otherwise : static_cast<int>(found - choices.begin());
}

}  // namespace

void UserEgoSetConfigUI::describe(ClassTable<UserEgoSetConfigUI>& table) {
  table.base<WindowBase>()
      .field("strategy_btns", &UserEgoSetConfigUI::strategy_btns_)
      .field("bet_btn", &UserEgoSetConfigUI::bet_btn_)
      .operation("ClickChooseBet", &UserEgoSetConfigUI::ClickChooseBet)
      .operation("FinishSetConfig", &UserEgoSetConfigUI::FinishSetConfig);
}

void UserEgoSetConfigUI::Open() {
  WindowBase::Open();
  for (int index = 0; index < std::ssize(strategies); ++index) {
    const std::string title = texts().button(formatText("keep{0}_btn", strategies[index]));
    strategy_btns_.at(index)->Init(index, title, 0, [this](int chosen) { SetStrategy(chosen); });
  }
  SetStrategy(indexOf(strategies, user().egoData.strategy, 0));
  setMultiple(indexOf(multiples, user().egoData.minMultiple, multiple_));
}

void UserEgoSetConfigUI::SetStrategy(int index) {
  strategy_ = index;
  for (const auto& button : strategy_btns_) button->CheckActive(index);
}

void UserEgoSetConfigUI::setMultiple(int index) {
  multiple_ = index;
  bet_btn_->getInDescendants<Label>()->setText(texts().format("stopAfterCount_format", multiples.at(index)));
}

void UserEgoSetConfigUI::ClickChooseBet() {
  std::vector<std::string> shown;
  for (const int multiple : multiples) shown.push_back(texts().format("stopAfterCount_format", multiple));
  chooseWindow().OpenChooseWindow(*this, shown, [this](int chosen) { setMultiple(chosen); }, multiple_);
}

void UserEgoSetConfigUI::FinishSetConfig() {
  Close();
  EgoData& own = user().egoData;
  const bool isFirst = std::exchange(own.strategy, strategies[strategy_]).empty();
  own.minMultiple = multiples[multiple_];
  user().setEgoConfig(*this, [this, isFirst](int error) {
    if (error != 0) global().QOR->error_callback();
    else if (isFirst) firstSaved();
  });
}
