/*
 * Brings a slot game's parts to life in a fixed order and passes the base's events on to them.
 * `Prepare` makes sure that the layout has bound the parts, reads the settings, installs the
 * effects and the parser, and only then hands over to the base. The bar's hooks fill its setup and
 * connect its callbacks; `afterLobby` installs the other parts, ending with the round. From then
 * on the plate paints stored symbols, while rounds and replays go to the round. The parts share
 * `settings_` and find each other through the accessors.
 */
#include "slot/kit/scene/slot_scene.h"

#include "engine/base/log.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "models/slots/slot.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/feature.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/show_clips.h"
#include "slot/kit/show/win_show.h"

#include <algorithm>
#include <stdexcept>

namespace {

// Named in `setup.textTables` and looked up by `gameTexts`, so both must use the same name.
constexpr const char* textTable = "Game";

}  // namespace

void SlotScene::describe(ClassTable<SlotScene>& table) {
  table.base<SlotGameSceneManager>()
      .field("slotcontrol", &SlotScene::slotcontrol_)
      .field("slotani", &SlotScene::slotani_)
      .field("winani", &SlotScene::winani_)
      .field("highlights", &SlotScene::highlights_)
      .field("clips", &SlotScene::clips_)
      .field("sounds", &SlotScene::sounds_)
      .field("gameEffects", &SlotScene::gameEffects_)
      .field("features", &SlotScene::features_);
}

const TextTable& SlotScene::gameTexts() const { return texts(textTable); }
// The cast throws if `gamedata` is of another class, which `requireParts` has ruled out by the
// time `Prepare` goes on.
SpinParser& SlotScene::data() const { return dynamic_cast<SpinParser&>(*gamedata); }
const SpinData& SlotScene::spin() const { return data().current_data(); }
SlotButtonController& SlotScene::bar() const { return *slotbtns; }
SlotGameInfoUI& SlotScene::info() const { return *infoWindow; }
SlotRound& SlotScene::round() const { return *slotcontrol_; }
Plate& SlotScene::plate() const { return *slotani_; }
WinShow& SlotScene::show() const { return *winani_; }
Highlights& SlotScene::highlights() const { return *highlights_; }
ShowClips& SlotScene::clips() const { return *clips_; }
SlotSounds& SlotScene::sounds() const { return *sounds_; }
// `requireParts` doesn't ask for this one, because `Prepare` adds it when the layout has none;
// before that there is nothing to dereference.
GameEffects& SlotScene::effects() const { return *gameEffects_; }

// ---- installing

Routine SlotScene::Prepare(std::string preScene, JSON arg) {
  // Comes first, since the accessors below dereference the parts unchecked.
  requireParts();
  // The ID has to be read before `arg` is moved into the base's `Prepare`.
  readSettings(arg["gameID"].str());
  if (!gameEffects_) gameEffects_ = node().add<GameEffects>();
  effects().Install(*this);
  data().Install(*this);
  co_await SlotGameSceneManager::Prepare(std::move(preScene), std::move(arg));
}

// Names the part that a game's layout lacks; the scene can't be prepared without it.
void SlotScene::requireParts() const {
  const struct {
    const char *node, *component;
    bool isThere;
  } parts[] = {
      {"gamedata", "SpinParser", dynamic_cast<SpinParser*>(gamedata.get()) != nullptr},
      {"slotcontrol", "SlotRound", slotcontrol_.get() != nullptr},
      {"slotani", "Plate", slotani_.get() != nullptr},
      {"winani", "WinShow", winani_.get() != nullptr},
      {"highlights", "Highlights", highlights_.get() != nullptr},
      {"clips", "ShowClips", clips_.get() != nullptr},
      {"sounds", "SlotSounds", sounds_.get() != nullptr},
  };
  // Stops at the first gap, so a layout that lacks two parts names the second only once the first
  // is there.
  for (const auto& part : parts) {
    if (!part.isThere) throw std::runtime_error(joined("no node \"", part.node, "\" has a ", part.component));
  }
}

void SlotScene::readSettings(const std::string& gameID) {
  const JSON file = JSON::Parse(engine().content().read("game.json", node().bundle()).value_or(""));
  // A game that the catalogue lacks counts as 0 lines, so a file that lists lines then gets a
  // warning about their number.
  const auto* game = slot().getGameData(gameID);
  std::vector<std::string> mistakes;
  settings_ = GameSettings::read(file, game ? game->lines : 0, mistakes);
  // Mistakes are only logged: the settings keep their defaults there, and preparing goes on.
  for (const std::string& mistake : mistakes) logWarning(gameID, "/game.json: ", mistake);

  // `column` takes the number of rows and `row` that of reels: 4 and 5 with the default settings.
  setup.column = settings_.rows;
  setup.row = settings_.reels;
  setup.gameLogo = "logo";
  setup.textTables = {textTable};
  setup.game_config = file;
  const auto offers = [this](const char* stop) { return std::ranges::count(settings_.offers, stop) > 0; };
  setup.bar.haveFree = offers("free");
  setup.bar.haveBonus = offers("bonus");
  setup.bar.haveJP = offers("jackpot");
  setup.bar.haveCustom = offers("custom");
  setup.bar.commonGameHaveBGM = settings_.sound.baseMusic;
  setup.bar.symbols = engine().pictures().atlas("pay_symbols", node().bundle());
}

void SlotScene::beforeBar() {
  // Texts go before counts: one text and the counts 10 and 15 make three entries, in that order.
  for (const std::string& key : settings_.choice.texts) setup.bar.freeChoiceTexts.push_back(gameTexts().message(key));
  for (const int games : settings_.choice.counts) {
    setup.bar.freeChoiceTexts.push_back(gameTexts().format("fgAutoChoose_format", games));
  }
}

void SlotScene::afterBar() {
  bar().SetAudioSource(sounds().lineAudioPlayer.get());
  bar().game.winAudioVolume = settings_.sound.winAudioVolume;
  // The bet level is read when the bar calls, not now, so the effects get the level of that
  // moment.
  bar().game.OnSetBetDo = [this] { effects().betChanged(bar().betLevel()); };
  OnExitMacDo = [this] { sounds().stopMusic(); };
}

// The strips and the server's pay table have come by now.
void SlotScene::afterLobby() {
  // An info window of another class makes the cast null and keeps its own pages.
  if (auto* pages = dynamic_cast<SlotInfo*>(&info())) pages->drawPages(settings_, slot().getGameData(game_id)->paytable);
  sounds().Install(settings_.sound);
  plate().Install(*this);
  highlights().Install(*this);
  for (const auto& feature : features_) feature->Install(*this);  // they may add steps to the show
  show().Install(*this, settings_.show.steps);
  round().Install(*this);
}

// ---- machines and replays

void SlotScene::paintLastPlate(const JSON& entry) {
  // An entry without readable symbols shows an empty list on the plate.
  plate().show(readSymbols(entry["lastReels"], settings_).value_or(std::vector<int>()));
}

void SlotScene::startRound(const JSON& entry) { round().InitGameData(entry); }
void SlotScene::onReplay(const JSON& record, ReplayDone done) { round().onReplay(record, std::move(done)); }
void SlotScene::onReplayAgain() { round().onReplayAgain(); }
void SlotScene::onReplayDone() { bar().setReplayAgainState(true); }
void SlotScene::onReplayExit(bool entry) { round().onReplayExit(entry); }
