/*
 * Decodes the server's result records and composes icons from them. read() turns a record into a
 * checked paResult or into nothing, and covers() tells which areas that result brings up. An icon
 * can show a record, an area or a bare kind; these ways meet in compose(), while closeView()
 * stands for nothing to show. The strip fills its icons from a list of results and its marks from
 * the kinds in a push.
 */
#include "table_games/party_animal/ui/pa_results.h"

#include "engine/drawing/sprite.h"

using namespace pa;

namespace {

bool isBelow(int value, int count) { return value >= 0 && value < count; }
std::string numbered(const char* name, int number) { return name + std::to_string(number); }

// The mark of a multiplied result; other kinds have none.
std::string boltOf(int kind) {
  return kind == paResult::Double || kind == paResult::BetDouble ? numbered("bolt_", kind) : "";
}

}  // namespace

std::optional<paResult> paResult::read(const JSON::Value& record) {
  // The sign is in the last element, which must not be the colour and animal pair at index 1.
  // Elements between the two are not read.
  if (record.count() < 3) return std::nullopt;
  // [0, [2, 1], [0, 1]] gives kind 0, colour 2, animal 1 and sign 1.
  paResult result{record[0].i(), record[1][0].i(), record[1][1].i(), record[record.count() - 1][1].i()};
  // These kinds have no single colour or animal, so what the record holds there is replaced before
  // it could fail the range check.
  if (result.kind == ThreeDragons || result.kind == GrandSlam) result.colour = 0;
  if (result.kind == FourWinds || result.kind == GrandSlam) result.animal = 0;
  const bool fits = isBelow(result.kind, GrandSlam + 1) && isBelow(result.colour, colours) &&
                    isBelow(result.animal, animals) && isBelow(result.sign, rollTypes);
  return fits ? std::optional(result) : std::nullopt;
}

bool paResult::covers(int area) const {
  // Areas run row by row: with four animals to a row, area 6 is row 1, cell 2. The signs have the
  // row rollRow to themselves.
  const int row = area / animals, cell = area % animals;
  if (row == rollRow) return cell == sign;
  // The kind is asked as well as the value, since the 0 that read() puts in for "all" would match
  // just the first row or cell.
  return (row == colour || kind == ThreeDragons || kind == GrandSlam) &&
         (cell == animal || kind == FourWinds || kind == GrandSlam);
}

// ---- an icon

void paHistoryItemUI::describe(ClassTable<paHistoryItemUI>& table) {
  table.field("base_spr", &paHistoryItemUI::base_spr_)
      .field("figure_spr", &paHistoryItemUI::figure_spr_)
      .field("state_spr", &paHistoryItemUI::state_spr_)
      .field("bonus_spr", &paHistoryItemUI::bonus_spr_);
}

void paHistoryItemUI::Init(const JSON::Value& record) {
  const auto result = paResult::read(record);
  // An icon closed here comes back with the next record that can be read, as compose() shows the
  // node.
  if (!result) return closeView();
  const bool hasOneColour = result->kind != paResult::ThreeDragons && result->kind != paResult::GrandSlam;
  const bool hasOneAnimal = result->kind != paResult::FourWinds && result->kind != paResult::GrandSlam;
  compose(numbered("badge_", hasOneColour ? result->colour : allColours),
          hasOneAnimal ? numbered("face_", result->animal) : "face_all", numbered("sign_", result->sign),
          boltOf(result->kind));
}

void paHistoryItemUI::show(int colour, int cell) { compose(numbered("badge_", colour), numbered("face_", cell)); }

void paHistoryItemUI::showArea(int area) {
  const int row = area / animals, cell = area % animals;
  if (row < rollRow) show(row, cell);
  else showSign(numbered("sign_", cell));
}

void paHistoryItemUI::showSign(const std::string& picture) { compose("badge_night", picture); }

void paHistoryItemUI::showKind(int kind) {
  const bool hasAllColours = kind == paResult::ThreeDragons || kind == paResult::GrandSlam;
  const bool hasAllAnimals = kind == paResult::FourWinds || kind == paResult::GrandSlam;
  if (kind == paResult::Plain) return compose("", "plain_mark");
  // The two doubles put their bolt in the figure's place, as a bare kind has no face to show.
  compose(hasAllColours ? numbered("badge_", allColours) : "badge_night",
          hasAllAnimals ? "face_all" : boltOf(kind));
}

void paHistoryItemUI::compose(const std::string& base, const std::string& figure, const std::string& sign,
                              const std::string& bonus) {
  // The four pictures are set together, so that nothing of an earlier result stays on an icon that
  // is used again.
  base_spr_->setPicture(base);
  figure_spr_->setPicture(figure);
  state_spr_->setPicture(sign);
  bonus_spr_->setPicture(bonus);
  node().show();
}

// ---- the strip

void paBettingUIHistory::describe(ClassTable<paBettingUIHistory>& table) {
  table.field("icons", &paBettingUIHistory::icons_)
      .field("kinds", &paBettingUIHistory::kinds_)
      .field("newHistory", &paBettingUIHistory::newHistory_)
      .operation("clickHistory", &paBettingUIHistory::clickHistory);
}

void paBettingUIHistory::InitHistory(const JSON& reply) {
  // An icon whose entry does not read as a result closes itself.
  for (int place = 0; const auto& icon : icons_) icon->Init(reply["list"][place++]);
  showKinds(reply);
}

// A result's own record would give its kind away before the show.
void paBettingUIHistory::showKinds(const JSON& data) {
  // Without histories, or in a state other than 0, the marks stay as they were.
  if (!data.has("histories") || data["state"].i() != 0) return;
  for (int place = 0; const auto& mark : kinds_) {
    const JSON::Value& type = data["histories"][place++]["type"];
    if (type.exist() && isBelow(type.i(), paResult::GrandSlam + 1)) mark->showKind(type.i());
    else mark->closeView();
  }
}

void paBettingUIHistory::flashNewest() {
  // Hidden first, so that show() is a change even if the mark is already visible.
  newHistory_->hide();
  newHistory_->show();
}
