/*
 * Keeps the shown country, its calling code and the number of one entry together. The chooser
 * answers with a position among the enabled countries, so names and codes go through the same
 * filter and one index fits both.
 */
#include "account/screens/phone_entry.h"

#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/widgets/choose_object_ui.h"

namespace {

// That field of each country on offer.
std::vector<std::string> offered(const char* field) {
  std::vector<std::string> values;
  for (const auto& [position, place] : global().config.phonePlace_json) {
    if (place["enable"].i() != 0) values.push_back(place[field].str());
  }
  return values;
}

}  // namespace

void PhoneEntry::describe(ClassTable<PhoneEntry>& table) {
  table.field("place_lab", &PhoneEntry::place_lab_)
      .field("state_input", &PhoneEntry::state_input_)
      .field("phone_input", &PhoneEntry::phone_input_);
}

bool PhoneEntry::hasCountries() { return !offered("code").empty(); }

bool PhoneEntry::checkPlaceEnable(const std::string& code) {
  for (const auto& [position, place] : global().config.phonePlace_json) {
    if (place["code"].str() == code) return place["enable"].i() != 0;
  }
  return true;
}

void PhoneEntry::clear() {
  // Choosing the last country again also replaces a code that was typed by hand.
  clickPlaceCallBack(targetPlaceIDX_);
  phone_input_->setText("");
}

void PhoneEntry::chooseCountry(ChooseObjectUI& chooser) {
  if (!hasCountries()) return;
  chooser.OpenChooseWindow(*this, offered("name"), [this](int index) { clickPlaceCallBack(index); }, targetPlaceIDX_);
}

void PhoneEntry::clickPlaceCallBack(int index) {
  const std::vector<std::string> names = offered("name"), codes = offered("code");
  const auto place = static_cast<std::size_t>(index);
  // A negative index becomes a huge unsigned number, so one comparison refuses both ends. With 3
  // countries on offer, -1 and 3 both leave the label, the code and the remembered choice as they
  // were.
  if (place >= names.size()) return;
  targetPlaceIDX_ = index;
  place_lab_->setText(names[place]);
  state_input_->setText(codes[place]);
}

std::string PhoneEntry::code() const { return state_input_->text(); }
std::string PhoneEntry::number() const { return phone_input_->text(); }
