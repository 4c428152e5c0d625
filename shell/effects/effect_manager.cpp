/*
 * Runs the celebrations of wins, with particles, a panel, a looping sound and sometimes a share
 * card, and opens the reward windows. The table in levelOf() tells what belongs to a level.
 * start() stores the level in state, by which StopEffect() and CloseEffect() later find what to
 * end. The coin sound ends by itself through countEnds_ when the count is over, or earlier through
 * stopSE().
 */
#include "shell/effects/effect_manager.h"

#include "engine/text/format.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/effects/partical_manager.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"

namespace {

// One of the particle effects, and whether its end leaves nothing in the air.
struct Effect {
  void (*open)(int type);
  void (*close)(bool closeOBJ);
  // If set, CloseEffect(false) passes true to this effect's close all the same.
  bool endsAtOnce = false;
};
constexpr Effect fireworks{&ParticalManager::openFireworkSmall, &ParticalManager::closeFireworkSmall, true};
constexpr Effect stars{&ParticalManager::openStar, &ParticalManager::closeStar, true};
constexpr Effect coins{&ParticalManager::openCoinBig, &ParticalManager::closeCoinBig};
constexpr Effect fountain{&ParticalManager::openCoinFountain, &ParticalManager::closeCoinFountain};
constexpr Effect diamonds{&ParticalManager::openDimand, &ParticalManager::closeDimand};
constexpr Effect gems{&ParticalManager::openGem, &ParticalManager::closeGem};

}  // namespace

struct EffectManager::Level {
  std::size_t coinClip;
  std::vector<Effect> effects;
  std::array<Ref<WinEffectController> EffectManager::*, 2> panels;  // level, upright
  std::optional<int> share;                                         // the kind of share card
};

const EffectManager::Level* EffectManager::levelOf(STATE state) {
  using Self = EffectManager;
  // Made once, at the first call. It holds pointers to members instead of windows, so it doesn't
  // depend on one manager. IDLE has no row and gives nullptr.
  static const std::map<STATE, Level> levels{
      {STATE::MEDIWIN, {0, {fireworks, coins}, {&Self::L_MediWin_, &Self::P_MediWin_}, {}}},
      {STATE::BIGWIN, {1, {fireworks, fountain, stars}, {&Self::L_BigWin_, &Self::P_BigWin_}, {}}},
      {STATE::MEGAWIN, {1, {fireworks, fountain, diamonds, stars}, {&Self::L_MegaWin_, &Self::P_MegaWin_}, 1}},
      {STATE::SUPERWIN, {1, {fireworks, fountain, diamonds, stars, gems}, {&Self::L_SuperWin_, &Self::P_SuperWin_}, 0}},
  };
  const auto found = levels.find(state);
  return found == levels.end() ? nullptr : &found->second;
}

void EffectManager::describe(ClassTable<EffectManager>& table) {
  table.field("audio_player", &EffectManager::audio_player_)
      .field("coin_clip", &EffectManager::coin_clip_)
      .field("L_MediWin", &EffectManager::L_MediWin_)
      .field("L_BigWin", &EffectManager::L_BigWin_)
      .field("L_MegaWin", &EffectManager::L_MegaWin_)
      .field("L_SuperWin", &EffectManager::L_SuperWin_)
      .field("P_MediWin", &EffectManager::P_MediWin_)
      .field("P_BigWin", &EffectManager::P_BigWin_)
      .field("P_MegaWin", &EffectManager::P_MegaWin_)
      .field("P_SuperWin", &EffectManager::P_SuperWin_)
      .field("lvUpWithGift", &EffectManager::lvUpWithGift_)
      .field("gPartyUI", &EffectManager::gPartyUI_)
      .field("raffleUI", &EffectManager::raffleUI_)
      .field("shareUI", &EffectManager::shareUI_)
      .operation("Install", &EffectManager::Install);
}

void EffectManager::Install() {
  if (shareUI_) shareUI_->Install();
}

void EffectManager::Init() {
  if (shareUI_) shareUI_->Init();
}

// ---- celebrations

namespace {

// 1 when the game is shown upright.
int orientation() {
  // Without a top bar the result is 0, which picks the first panel of a level.
  const auto* top = global().top ? global().top->get<TopBar>() : nullptr;
  return top ? static_cast<int>(top->viewType()) : 0;
}

}  // namespace

void EffectManager::start(STATE level, double value, double time, bool isReplay) {
  // The result is used unchecked: a level passed to start() needs a row in the table, as those of
  // the four Start methods have.
  const auto& [coinClip, effects, panels, share] = *levelOf(level);
  const int type = orientation();
  const auto panel = this->*panels[static_cast<std::size_t>(type)];
  // There is one celebration at a time.
  if (const Level* old = levelOf(state)) {
    // state still names the previous level here, and CloseEffect() goes by it, so the new level
    // may only be stored after this loop. If the panel to be started is itself the one on screen,
    // it isn't closed but started again.
    for (const auto one : old->panels) {
      if (this->*one != panel && (this->*one)->isShown()) CloseEffect(false);
    }
  }
  state = level;
  if (share) OpenShareWindow(*share, isReplay, value);
  playSE(1, coin_clip_[coinClip], true);
  // A call left from an earlier celebration would stop the new sound before its count is over.
  countEnds_.cancel();
  countEnds_ = after(time, [this] { audio_player_[1]->stop(); }, Follow::GameTime);
  for (const Effect& effect : effects) effect.open(type);
  panel->StartEffect(value, time);
}

void EffectManager::StopEffect() {
  // Before the first celebration there is no level, and only the sound is stopped.
  if (const Level* level = levelOf(state)) {
    for (const Effect& effect : level->effects) effect.close(false);
    // state doesn't tell which way up the game was at the start, so both panels are told.
    for (const auto panel : level->panels) (this->*panel)->StopEffect();
  }
  stopSE();
}

void EffectManager::CloseEffect(bool rightNow) {
  if (const Level* level = levelOf(state)) {
    // For a big win, CloseEffect(false) gives true to the fireworks and stars and false to the
    // fountain, whose coins still fall.
    for (const Effect& effect : level->effects) effect.close(rightNow || effect.endsAtOnce);
    for (const auto panel : level->panels) (this->*panel)->CloseEffect();
  }
  stopSE();
  closeShareWindow();
}

// ---- the share card

void EffectManager::OpenShareWindow(int winType, bool isReplay, double value) {
  // The card takes a whole number, so the win is converted here.
  if (!isReplay) openShareWindow(winType, toWhole<std::int64_t>(value), orientation());
}

void EffectManager::openShareWindow(int type, std::int64_t score, int direct) {
  if (!shareUI_) return;
  const std::string& game = global().QOR->slot->local_game_id;
  shareUI_->Open(game == "1016" || game == "1017", type, score, direct);  // these two need another place for it
}

void EffectManager::closeShareWindow() {
  if (shareUI_) shareUI_->Close();
}

// ---- sound

void EffectManager::playSE(int idx, const SoundPtr& se, bool isLoop) {
  // The index isn't checked. start() uses source 1, so the layout has to list at least two.
  SoundSource& player = *audio_player_[static_cast<std::size_t>(idx)];
  player.setLoops(isLoop);
  // A one-shot is done here; a loop goes on to become the source's clip, as play() takes no sound
  // itself.
  if (!isLoop) return player.playOnce(se);
  player.setClip(se);
  player.play();
}

void EffectManager::stopSE() {
  // Otherwise the pending call could later stop a loop that has been started on the second source
  // since then.
  countEnds_.cancel();
  for (const Ref<SoundSource>& player : audio_player_) player->stop();
}

// ---- rewards

namespace {

using Seen = EffectManager::Seen;
void openReward(const Ref<RewardWindow>& window, const JSON& data, double showTime, const Seen& seen, bool skip) {
  // Without a window the callback is called at once, so a caller that waits for it can go on.
  if (window) window->OpenWindow(data, showTime, seen, skip);
  else seen(true);
}

}  // namespace

void EffectManager::lvUp(int lv, int nextLV, const JSON& item, Seen callback) {
  // A level without a gift opens no window and counts as seen.
  if (!item) return callback(true);
  openReward(lvUpWithGift_, {{"lv", lv}, {"nextLV", nextLV}, {"earn", item}}, 7, callback, true);
}

void EffectManager::gPartyGift(const JSON& item, Seen callback) {
  openReward(gPartyUI_, {{"earn", item}}, 7, callback, false);
}

void EffectManager::raffleGift(const JSON& item, Seen callback) {
  // Only this reward shows the manager's own node first, and only if there is a window to open.
  if (raffleUI_) node().show();
  openReward(raffleUI_, {{"earn", item}}, -1, callback, false);
}
