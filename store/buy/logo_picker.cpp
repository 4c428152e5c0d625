/*
 * Turns banks into logos and lets the player pick one of them, either in a page or in the
 * LogoChooser window. The picker keeps the logos and the chosen code, and a tap changes only that
 * code and draws the tiles anew from both. The window adds an OK button, which hands the chosen
 * code to the callback given on opening.
 */
#include "store/buy/logo_picker.h"

#include "engine/base/owned.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "store/buy/store_texts.h"

std::string logoOf(const std::string& code) { return storeTexts().hasMessage(code) ? storeTexts().message(code) : ""; }

std::vector<Logo> logosOf(const std::vector<BANK>& banks) {
  std::vector<Logo> logos;
  for (const BANK& bank : banks) {
    const std::string picture = logoOf(bank.code);
    // A bank without a picture gets no tile, so it cannot be chosen here.
    if (!picture.empty()) logos.push_back({bank.code, bank.name, picture, picture});
  }
  return logos;
}

// ---- a tile

void LogoTile::describe(ClassTable<LogoTile>& table) {
  table.field("target_obj", &LogoTile::target_obj_)
      .field("logo_spr", &LogoTile::logo_spr_)
      .field("name_lab", &LogoTile::name_lab_);
}

void LogoTile::show(const Logo& logo, bool isChosen, std::function<void()> click) {
  node().setName("logo_" + logo.code);
  node().get<TouchArea>()->click.code = std::move(click);
  target_obj_->setShown(isChosen);
  logo_spr_->setPicture(isChosen ? logo.chosenPicture : logo.picture);
  name_lab_->setText(logo.name);
}

// ---- the tiles

void LogoPicker::describe(ClassTable<LogoPicker>& table) { table.field("tile", &LogoPicker::tile_); }

// keepsPlace is off only while a new set is filled in; the redraw after a tap runs with it on.
void LogoPicker::fill(std::vector<Logo> logos, const std::string& chosenCode) {
  logos_ = std::move(logos);
  code_ = chosenCode;
  tiles_.keepsPlace = false;
  showTiles();
  tiles_.keepsPlace = true;
}

// The pointer leads into logos_, so it holds only until the next fill.
const Logo* LogoPicker::chosen() const {
  const auto found = std::ranges::find(logos_, code_, &Logo::code);
  return found == logos_.end() ? nullptr : &*found;
}

void LogoPicker::showTiles() {
  tiles_.fill(*tile_, logos_.size(), [this](LogoTile& tile, int i) {
    const Logo& logo = logos_[static_cast<std::size_t>(i)];
    // The code is copied into the click and stored before the redraw, because showTiles compares
    // with code_ and replaces the click handlers, this one included.
    tile.show(logo, logo.code == code_, [this, code = logo.code] {
      code_ = code;
      showTiles();
    });
  });
}

// ---- the window

void LogoChooser::describe(ClassTable<LogoChooser>& table) {
  table.base<WindowBase>().field("picker", &LogoChooser::picker_).operation("clickOK", &LogoChooser::clickOK);
}

void LogoChooser::OpenChooseBank(const Tracked& owner, const std::vector<BANK>& banks, const std::string& chosenCode,
                                 std::function<void(const std::string&)> next) {
  next_ = owned(owner, std::move(next));
  Open();
  picker_->fill(logosOf(banks), chosenCode);
}

// With nothing chosen the window just closes.
void LogoChooser::clickOK() {
  Close();
  if (const Logo* logo = picker_->chosen()) next_(logo->code);
}
