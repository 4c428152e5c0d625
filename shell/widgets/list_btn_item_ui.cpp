/*
 * Fills one tab and passes on its clicks. `Init` sets everything but the active mark, so a used
 * tab can be filled again, and the style it settles on is an index into the four lists from the
 * layout.
 */
#include "shell/widgets/list_btn_item_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"

namespace {

constexpr int activityStyle = 2;

// Counts UTF-8 code points by skipping continuation bytes (binary 10xxxxxx), so a two-byte "é"
// counts as one.
std::ptrdiff_t charactersOf(const std::string& text) {
  return std::ranges::count_if(text, [](unsigned char byte) { return (byte & 0xc0) != 0x80; });
}

// Space between its letters would part the vowels from them.
bool isKhmer(const std::string& text) { return text.find("\xe1\x9e") != std::string::npos; }  // U+1780 to U+17BF

}  // namespace

void listBtnItemUI::describe(ClassTable<listBtnItemUI>& table) {
  table.field("active", &listBtnItemUI::active_)
      .field("spot_obj", &listBtnItemUI::spot_obj_)
      .field("active_spr", &listBtnItemUI::active_spr_)
      .field("title_lab", &listBtnItemUI::title_lab_)
      .field("active_lab", &listBtnItemUI::active_lab_)
      .field("backgroundNor_str", &listBtnItemUI::backgroundNor_str_)
      .field("backgroundPress_str", &listBtnItemUI::backgroundPress_str_)
      .field("backgroundActive_str", &listBtnItemUI::backgroundActive_str_)
      .field("titleLine_color", &listBtnItemUI::titleLine_color_);
}

void listBtnItemUI::Init(int idx, const std::string& title, int type, std::function<void(int)> click_callback,
                         bool spotOpen, bool activity) {
  idx_ = idx;
  callback_ = std::move(click_callback);
  node().get<Button>()->click.code = [this] { ClickBtn(); };
  for (Label* label : {title_lab_.get(), active_lab_.get()}) {
    label->setText(title);
    // Short titles are spread out: "News" with four characters gets 5, "Events" with six gets 1.
    label->setSpacing(isKhmer(title) ? 0 : charactersOf(title) < 5 ? 5 : 1);
  }
  const auto style = static_cast<std::size_t>(activity ? activityStyle : type);
  // A style the layout lacks falls back to 0, as does a negative `type`, which the cast turns into
  // a huge number.
  setStyle(style < backgroundNor_str_.size() ? style : 0);
  spot_obj_->setShown(spotOpen);
  node().show();
}

// Only the length of `backgroundNor_str_` has been checked, so the other lists must be as long:
// `at` throws otherwise.
void listBtnItemUI::setStyle(std::size_t style) {
  Button& button = *node().get<Button>();
  button.setPicture(Button::Normal, backgroundNor_str_.at(style));
  button.setPicture(Button::Pressed, backgroundPress_str_.at(style));
  active_spr_->setPicture(backgroundActive_str_.at(style));
  title_lab_->setOutlineColour(titleLine_color_.at(style));
}

void listBtnItemUI::ClickBtn() {
  spot_obj_->hide();
  // Called through a copy, since the callback may run `Init` on this tab and replace `callback_`
  // meanwhile.
  if (const auto callback = callback_) callback(idx_);
}
