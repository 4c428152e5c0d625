/*
 * Lets the player enter what a gateway needs to know about the payer: name, phone and mail in one
 * form, a whole card in the other. The data live in the gateway, not in the form: InitData copies
 * them into the fields, save writes them back, and summary reads them for display. A page first
 * calls serve with the gateway and its store entry, then edit with a callback. That callback runs
 * when the form closes, by OK or by going back.
 */
#include "store/buy/payer_forms.h"

#include <charconv>

#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "models/store/card_gateway.h"
#include "shell/root/global.h"
#include "shell/widgets/choose_object_ui.h"

namespace {

// Both ends are allowed. The length is counted on the text as typed, so spaces and signs count
// too.
constexpr std::size_t shortestPhone = 8, longestPhone = 12;
// A greater month is lowered to 12, while a greater year is dropped and stored as 0.
constexpr int lastMonth = 12, lastYear = 3000;

// 0 for what is no number.
int numberIn(const Input& input) {
  std::string digits = input.text();
  std::erase(digits, ',');
  int number = 0;
  const char* end = digits.data() + digits.size();
  // The whole text must be a number: "1,234" gives 1234, but "12a" gives 0. Empty or overflowing
  // text leaves number at its initial 0, and a negative one is raised to 0.
  return std::from_chars(digits.data(), end, number).ptr == end ? std::max(number, 0) : 0;
}

// The second half of "vi-vn", as countries are written.
std::string countryOf(const std::string& language) {
  // Without a hyphen find gives npos, and npos + 1 wraps to 0, so the whole text is taken: "vi-vn"
  // gives "VN", "vi" gives "VI".
  std::string code = language.substr(language.find('-') + 1);
  std::ranges::transform(code, code.begin(), [](char letter) { return static_cast<char>(std::toupper(letter)); });
  return code;
}

// Looks in the English list whatever the player's language is, so the provider gets one spelling
// for a country.
std::string nameForProvider(const std::string& countryCode) {
  const std::vector<Country> all = countriesIn("en-us");
  return std::ranges::find(all, countryCode, &Country::code)->name;
}

}  // namespace

void PayerForm::describe(ClassTable<PayerForm>& table) {
  table.base<WindowBase>()
      .field("firstName_input", &PayerForm::firstName_input_)
      .field("phone_input", &PayerForm::phone_input_)
      .field("mail_input", &PayerForm::mail_input_)
      .operation("clickOK", &PayerForm::clickOK);
}

// Must come before edit and summary, which read the gateway.
void PayerForm::serve(const GatewayPtr& gateway, const JSON& entry) {
  gateway_ = gateway;
  entry_ = entry;
}

void PayerForm::edit(std::function<void()> done) {
  done_ = std::move(done);
  InitData();
  Open();
}

void PayerForm::clickOK() {
  // If save refuses, the form stays open with what was typed.
  if (save()) back();
}

// Leaves without saving, and is also the last step of clickOK. The callback runs in both cases and
// is not told which it was, so the caller has to read the data again.
void PayerForm::back() {
  Close();
  done_();
}

// ---- name, phone and mail

std::string buyEasebuzzPayDataUI::summary() const {
  const PayData data = gateway_->payData();
  return data.firstName + "  " + data.phone_pw();
}

void buyEasebuzzPayDataUI::InitData() {
  const PayData data = gateway_->payData();
  firstName_input_->setText(data.firstName);
  phone_input_->setText(data.phone);
  mail_input_->setText(data.mail);
}

bool buyEasebuzzPayDataUI::save() {
  const PayData data{firstName_input_->text(), phone_input_->text(), mail_input_->text()};
  const bool phoneFits = data.phone.size() >= shortestPhone && data.phone.size() <= longestPhone;
  // Only a phone of 8 to 12 characters is saved; otherwise nothing is, name and mail included.
  phoneFits ? gateway_->SavePayData(data) : alert("phoneLength_msg");
  return phoneFits;
}

// ---- a card

void buyWonderlandPayCreditCardUI::describe(ClassTable<buyWonderlandPayCreditCardUI>& table) {
  using Form = buyWonderlandPayCreditCardUI;
  table.base<PayerForm>()
      .field("cardNO_input", &Form::cardNO_input_)
      .field("month_input", &Form::month_input_)
      .field("year_input", &Form::year_input_)
      .field("cvv_input", &Form::cvv_input_)
      .field("lastName_input", &Form::lastName_input_)
      .field("city_input", &Form::city_input_)
      .field("adress_input", &Form::adress_input_)
      .field("zip_input", &Form::zip_input_)
      .field("country_lab", &Form::country_lab_)
      .operation("clickCountry", &Form::clickCountry)
      .operation("onExpireMonthChange", &Form::onExpireMonthChange);
}

// A reference to the gateway's own card, so writing to it changes what the gateway holds. The cast
// throws if the form serves another sort of gateway.
CREDITCARD& buyWonderlandPayCreditCardUI::card() const {
  return dynamic_cast<Store2WonderlandPay&>(*gateway_).creditCard;
}

std::string buyWonderlandPayCreditCardUI::summary() const {
  return card().cardNo_pw() + "  " + card().firstName + " " + card().lastName;
}

void buyWonderlandPayCreditCardUI::InitData() {
  const CREDITCARD& known = card();
  cardNO_input_->setText(known.cardNo);
  // 0 stands for an unknown month or year and shows as an empty field, so that the placeholder can
  // be seen.
  month_input_->setText(known.expireMon > 0 ? std::to_string(known.expireMon) : "");
  year_input_->setText(known.expireYear > 0 ? std::to_string(known.expireYear) : "");
  cvv_input_->setText(known.cvv);
  firstName_input_->setText(known.firstName);
  lastName_input_->setText(known.lastName);
  mail_input_->setText(known.mail);
  phone_input_->setText(known.phone);
  city_input_->setText(known.city);
  adress_input_->setText(known.address);
  zip_input_->setText(known.zip);
  InitCountryData();
}

void buyWonderlandPayCreditCardUI::InitCountryData() {
  // The entry may bring its own hint for the card number; without one the general text serves.
  const JSON::Value& tip = entry_["creditTip"];
  cardNO_input_->setPlaceholder(tip.exist() ? texts().format("creditCardNo_format", tip.str())
                                            : texts().message("creditCardNo_msg"));
  listCountries();
}

void buyWonderlandPayCreditCardUI::listCountries() {
  countries_.clear();
  for (const auto& [_, one] : entry_["country"]) countries_.push_back({one["code"].text(), one["name"].text()});
  std::string usual;
  // The entry's own countries come first. Only without them is the general list used, in the
  // player's language, and only then does that language suggest a country.
  if (countries_.empty()) {
    countries_ = countriesIn(global().Language);
    usual = countryOf(global().Language);
  }
  // Each later choice overrides the one before: the first of the list, then the language's
  // country, then the one saved with the card. With "vi-vn" and a card from "US" it ends at US;
  // with no country on the card, at VN. A code that is not listed changes nothing.
  chooseCountry(0);
  for (const std::string& code : {usual, card().country}) {
    const auto listed = std::ranges::find(countries_, code, &Country::code);
    if (listed != countries_.end()) chooseCountry(static_cast<std::size_t>(listed - countries_.begin()));
  }
}

void buyWonderlandPayCreditCardUI::chooseCountry(std::size_t idx) {
  countryIDX_ = idx;
  country_lab_->setText(countries_.at(idx).name);
}

void buyWonderlandPayCreditCardUI::clickCountry() {
  std::vector<std::string> names;
  for (const Country& country : countries_) names.push_back(country.name);
  const auto choose = [this](int idx) { chooseCountry(static_cast<std::size_t>(idx)); };
  // The index is that of countries_, since the names are collected in the same order.
  chooseWindow().OpenChooseWindow(*this, names, choose, static_cast<int>(countryIDX_));
}

void buyWonderlandPayCreditCardUI::onExpireMonthChange() {
  // "5" becomes "05" and "13" becomes "12". Empty, zero or unreadable text is left as it is.
  const int month = std::min(numberIn(*month_input_), lastMonth);
  if (month > 0) month_input_->setText(formatNumber(month, "00"));
}

// Makes no check that could refuse, so OK closes this form whatever was typed; unreadable numbers
// are stored as 0.
bool buyWonderlandPayCreditCardUI::save() {
  const Country& country = countries_.at(countryIDX_);
  const int year = numberIn(*year_input_);
  // The card is replaced as a whole, so a field left out here would fall back to its default. The
  // country's name is taken as shown if the entry listed the countries, else in English, since the
  // shown one is in the player's language.
  card() = {.cardNo = cardNO_input_->text(),
            .expireMon = numberIn(*month_input_),
            .expireYear = year <= lastYear ? year : 0,
            .cvv = cvv_input_->text(),
            .firstName = firstName_input_->text(),
            .lastName = lastName_input_->text(),
            .phone = phone_input_->text(),
            .mail = mail_input_->text(),
            .country = country.code,
            .countryName = entry_["country"].empty() ? nameForProvider(country.code) : country.name,
            .city = city_input_->text(),
            .address = adress_input_->text(),
            .zip = zip_input_->text()};
  // Comes after the assignment, because it takes no card and has only the gateway's own to save.
  dynamic_cast<Store2WonderlandPay&>(*gateway_).SaveCreditData();
  return true;
}
