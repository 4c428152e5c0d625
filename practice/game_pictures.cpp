#include "practice/game_pictures.h"

#include "practice/game_list.h"

namespace practice {
namespace {

// A picture that puts an emblem into a setting, such as "emblems.card".
std::string picture(const std::string& name, const std::string& setting, const std::string& gameID,
                    const JSON& colours = {}) {
  std::string text = "  <picture name=\"" + name + "\" like=\"" + setting + " emblems." + gameID + "\"";
  for (const auto& [colour, value] : colours) text += " " + colour + "=\"" + value.str() + "\"";
  return text + "/>\n";
}

std::string file(const std::string& pictures) { return "<pictures>\n" + pictures + "</pictures>\n"; }

}  // namespace

PackedFiles gamePictures(const std::string& folder, const JSON& games) {
  PackedFiles files;
  std::string cards;
  for (const auto& [unnamed, game] : games) {
    const std::string id = game["gameID"].str();
    cards += picture("lobby_btn_game" + id, isSlotGame(game) ? "emblems.card" : "emblems.plain_card", id);
    if (folder != "common") continue;
    // What is seen of one game alone has a file of its own, since an atlas is decoded whole.
    files["logos/" + id + ".pictures.xml"] = file(picture("dlg_img_logo_small_game" + id, "emblems.logo", id));
    files["loading/" + id + ".pictures.xml"] =
        file(picture(id, "emblems.alone", id) +
             picture(id + "_world", "worlds." + game["world"].str(), id, game["worldColours"].json()));
    if (!isSlotGame(game)) continue;
    files["halls/" + id + ".pictures.xml"] =
        file(picture("cabinet_game" + id, "cabinets.free", id) + picture("screen_game" + id, "emblems.screen", id));
  }
  if (folder == "lobby" && !games.empty()) files["cards.pictures.xml"] = file(cards);
  return files;
}

}  // namespace practice
