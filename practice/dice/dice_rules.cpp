#include "practice/dice/dice_rules.h"

#include <algorithm>
#include <sstream>

#include "engine/base/places.h"
#include "engine/base/read_file.h"

namespace practice {

std::optional<Throw> Throw::parse(const std::string& text) {
  Throw dice;
  std::istringstream words(text);
  for (int& face : dice.faces) {
    if (!(words >> face) || face < 1 || face > 6) return std::nullopt;
  }
  return dice;
}

int DiceArea::returnOn(const Throw& dice) const {
  const auto shown = [&](int face) { return static_cast<int>(std::ranges::count(dice.faces, face)); };
  const auto isThrown = [&](int face) { return shown(face) >= std::ranges::count(faces, face); };
  if (dice.total() < fromTotal || dice.total() > toTotal || !std::ranges::all_of(faces, isThrown)) return 0;
  if (triple && *triple != dice.isTriple()) return 0;
  return 1 + pays * (forEachDie ? shown(faces.at(0)) : 1);
}

std::vector<DiceArea> sicboAreas() {
  std::vector<DiceArea> areas;
  const JSON file = JSON::Parse(readFile(sourceFolder() / "content/8001/areas.json").value_or(""));
  for (const auto& [unnamed, rule] : file) {
    DiceArea& area = areas.emplace_back();
    for (const auto& [position, face] : rule["faces"]) area.faces.push_back(face.i());
    if (rule.has("totals")) {
      area.fromTotal = rule["totals"][0].i();
      area.toTotal = rule["totals"][1].i();
    }
    if (rule.has("triple")) area.triple = rule["triple"].boolean();
    area.pays = rule["pays"].i();
    area.forEachDie = rule["forEachDie"].boolean();
    area.most = {rule["most"][0].l(), rule["most"][1].l()};
  }
  return areas;
}

std::vector<DiceArea> klaKloukAreas() {
  std::vector<DiceArea> areas;
  for (int symbol = 1; symbol <= 6; ++symbol) areas.push_back({.faces = {symbol}, .forEachDie = true});
  return areas;
}

}  // namespace practice
