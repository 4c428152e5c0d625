/*
 * Shows the auto-spin choices as rows and turns clicks into changes of `model`. InstallAutoUI()
 * has to come first: it builds the model from the game's tables and fills offers_, which says for
 * each row whether the game has it and which texts it shows. Clicks on a tempo, a switch or a
 * value change the model and then call refresh(), which redraws the marks and rows from it. The
 * choices are stored at ClickStart(), which also opens the run and asks for the first spin.
 */
#include "slot/bar/slot_button_auto_ui.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/player/user.h"
#include "shell/widgets/choose_object_ui.h"
#include "slot/bar/bar_part.h"
#include "slot/bar/slot_button_controller.h"

namespace {

using Auto = SlotButtonAuto;

struct Entries {
  Auto::Choice on;
  std::optional<Auto::Choice> value;
};

// Indexed by Option, so the order has to follow that enum; the last four rows are plain switches
// without a value.
constexpr Entries entriesOf[SlotButtonAutoUI::optionCount] = {
    {Auto::CountStopBool, Auto::CountStopIDX},
    {Auto::BetStopBool, Auto::BetStopIDX},
    {Auto::SkipBigWinBool, Auto::SkipBigWinIDX},
    {Auto::FreeChoiceBool, Auto::FreeChoiceIDX},
    {Auto::FreeStopBool},
    {Auto::BonusStopBool},
    {Auto::JpStopBool},
    {Auto::CustomStopBool},
};

std::vector<std::string> written(const TextTable& texts, const char* format, const auto& values) {
  std::vector<std::string> all;
  for (const auto value : values) all.push_back(texts.format(format, value));
  return all;
}

std::vector<std::string> numbered(const TextTable& texts, const char* key, std::size_t count) {
  std::vector<std::string> all;
  for (std::size_t i = 0; i < count; ++i) all.push_back(texts.message(formatText(key, i)));
  return all;
}

}  // namespace

void AutoOptionUI::describe(ClassTable<AutoOptionUI>& table) {
  table.field("choice_btn", &AutoOptionUI::choice_btn_)
      .field("value_btn", &AutoOptionUI::value_btn_)
      .field("choice_obj", &AutoOptionUI::choice_obj_)
      .field("value_lab", &AutoOptionUI::value_lab_);
}

void AutoOptionUI::show(bool isAvailable, bool isOn, const std::string& value) {
  // An unavailable row hides its check mark even when the stored switch is on, as the model keeps
  // that setting.
  node().setAlpha(isAvailable ? 1 : 0.35f);
  choice_btn_->setEnabled(isAvailable);
  choice_obj_->setShown(isAvailable && isOn);
  value_btn_->node().setShown(!value.empty());
  value_lab_->setText(value);
}

void SlotButtonAutoUI::describe(ClassTable<SlotButtonAutoUI>& table) {
  using Self = SlotButtonAutoUI;
  table.base<WindowBase>()
      .field("tempoChoice_obj", &Self::tempoChoice_obj_)
      .field("options", &Self::options_)
      .field("countStop_value", &Self::countStop_value_)
      .field("betStop_value", &Self::betStop_value_)
      .field("commonSkipBigWinValue", &Self::commonSkipBigWinValue_)
      .field("defaultJSON_str", &Self::defaultJSON_str_)
      .operation("ClickTempo", &Self::ClickTempo)
      .operation("ClickChoice", &Self::ClickChoice)
      .operation("ClickValue", &Self::ClickValue)
      .operation("ClickStart", &Self::ClickStart);
}

void SlotButtonAutoUI::InstallAutoUI(const BarSetup& game) {
  // The game's own levels count only when there are as many as the common ones: with 4 common
  // levels, a list of 3 is ignored.
  const bool hasOwnLevels = game.specialSkipBigWinValue.size() == commonSkipBigWinValue_.size();
  const auto& skipLevels = hasOwnLevels ? game.specialSkipBigWinValue : commonSkipBigWinValue_;
  const auto& freeChoices = game.freeChoiceTexts;
  // A new model reads the stored choices again, so changes made without a start are lost here.
  model = {{countStop_value_, betStop_value_, skipLevels, static_cast<int>(freeChoices.size())},
           user().gid,
           JSON::Parse(defaultJSON_str_)};

  const TextTable words = texts();
  const auto counts = written(words, "stopAfterCount2_format", countStop_value_);
  const auto multiples = written(words, "stopAfterCount_format", betStop_value_);
  offers_[CountStop] = {true, counts, counts};
  offers_[BetStop] = {true, multiples, multiples};
  offers_[SkipBigWin] = {true, numbered(words, "skipBigWinChoose0{0}_msg", skipLevels.size()),
                         numbered(words, "bigWinChoose0{0}_msg", skipLevels.size())};
  offers_[FreeChoice] = {!freeChoices.empty(), freeChoices, freeChoices};
  offers_[FreeStop] = {game.haveFree};
  offers_[BonusStop] = {game.haveBonus};
  offers_[JpStop] = {game.haveJP};
  offers_[CustomStop] = {game.haveCustom};
}

void SlotButtonAutoUI::SetSpecialSkipWinPrizeLevel(const std::vector<std::string>& texts) {
  // Replaces the texts of the list alone, not those that the row shows. Surplus texts are dropped,
  // and where too few are given the installed ones remain. InstallAutoUI() fills the list anew, so
  // this has to come after it.
  std::vector<std::string>& listed = offers_[SkipBigWin].listed;
  std::copy_n(texts.begin(), std::min(texts.size(), listed.size()), listed.begin());
}

void SlotButtonAutoUI::showCustomStop(bool hasRule) {
  if (options_.size() > CustomStop) options_[CustomStop]->node().setShown(hasRule);
}

void SlotButtonAutoUI::Open() {
  refresh();
  WindowBase::Open();
}

void SlotButtonAutoUI::refresh() {
  // Any tempo but 0 and 1 lights the third mark.
  const int tempo = model.tempoIDX == 0 || model.tempoIDX == 1 ? model.tempoIDX : 2;
  int place = 0;
  for (const Ref<Node>& mark : tempoChoice_obj_) mark->setShown(place++ == tempo);
  for (std::size_t option = 0; option < std::min(options_.size(), offers_.size()); ++option) {
    const auto& [on, value] = entriesOf[option];
    const Offer& offer = offers_[option];
    // Rows without an index choice have no values, so `value` is not read for a plain switch. The
    // model clamps the index to its table, which has as many entries as `values`.
    const std::string shown = offer.values.empty() ? "" : offer.values[static_cast<std::size_t>(model.index(*value))];
    options_[option]->show(offer.isAvailable, model.isOn(on), shown);
  }
}

bool SlotButtonAutoUI::offers(int option) const {
  return isShowing() && option >= 0 && option < optionCount && offers_[static_cast<std::size_t>(option)].isAvailable;
}

void SlotButtonAutoUI::ClickTempo(int tempo) {
  model.tempoIDX = tempo;
  refresh();
}

void SlotButtonAutoUI::ClickChoice(int option) {
  if (!offers(option)) return;
  model.set(entriesOf[option].on, !model.isOn(entriesOf[option].on));
  refresh();
}

void SlotButtonAutoUI::ClickValue(int option) {
  if (!offers(option) || !entriesOf[option].value) return;
  const Entries entries = entriesOf[option];
  // Picking a value switches the option on too. The entries are captured by value, so the callback
  // can run after this method has returned.
  const auto take = [this, entries](int chosen) {
    model.set(*entries.value, chosen);
    model.set(entries.on, 1);
    refresh();
  };
  const auto& listed = offers_[static_cast<std::size_t>(option)].listed;
  chooseWindow(BarPart::isUpright()).OpenChooseWindow(*this, listed, take, model.index(*entries.value));
}

void SlotButtonAutoUI::ClickStart() {
  SlotButtonController& bar = BarPart::barOf(*this);
  // A refused spin leaves the window open and stores nothing. After this test the order matters:
  // the run is opened before OnStartAuto() and ClickSpin(), so that both find it started.
  if (!isShowing() || bar.game.refusesSpin()) return;
  model.StartAutoEvent();
  bar.game.OnStartAuto();
  Close();
  BarPart::prompt(bar.msg_json.message("auto_msg"));
  bar.ClickSpin();
}
