/*
 * Applies the server's snapshots and pushes to the aquarium, the seats and the announcements. Fish
 * groups pass through the chart and become new fish or corrections of known ones, and the boss
 * start found on the way drives warning and music. Bosses and waves are scheduled ahead by the
 * server's clock, and share the flags that decide which music plays. `enter` has to find the own
 * seat before anything that depends on the side he sits on, and `leave` resets the state for the
 * next table.
 */
#include "fishing/session/table_sync.h"

#include "engine/motion/timeline.h"
#include "engine/text/label.h"
#include "fishing/fish/aquarium.h"
#include "fishing/fish/background.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/catches.h"
#include "fishing/session/fishing_session.h"

namespace {

constexpr int announcedBefore = 2;  // seconds by which bosses and waves are announced
constexpr const char* bossWarning = "BOSS_COMING";

void announce(Node* show) {
  if (!show) return;
  show->show();
  auto* timeline = show->get<Timeline>();
  if (!timeline) return;
  timeline->rebind();
  // The handler of the last announcement is removed first, or one more would be added each time. A
  // node without a timeline stays shown until something else hides it.
  timeline->ended.clear();
  timeline->ended.add(*show, [show](const std::string&) { show->hide(); });
}

}  // namespace

void FishingTableSync::describe(ClassTable<FishingTableSync>& table) {
  table.field("waveAnimation", &FishingTableSync::waveAnimation_)
      .field("bossAnimation", &FishingTableSync::bossAnimation_)
      .field("bosses", &FishingTableSync::bosses_)
      .field("bossComingWinrateLabel", &FishingTableSync::bossComingWinrateLabel_);
}

void FishingTableSync::enter(const JSON& entry) {
  // First, because finding the own seat sets `iAmOnTop`, which the mirroring below reads.
  syncSeats(entry["seatings"].json(), true);
  fsm().background->SetMirror(fsm().game.iAmOnTop);
  // As a supplement, this snapshot does not count towards `noBossCount_`.
  syncFishes(entry["aquarium"].json(), {.isSupplement = true});
  if (entry["migration"].isObject()) OnWave(entry["migration"].json(), true);
  fsm().background->SetTexture(entry["background"].str());
}

void FishingTableSync::leave() {
  isSeatSetup_ = bossCame_ = isBossBGM_ = fsm().game.isWaving = false;
  noBossCount_ = 0;
  if (waveAnimation_) waveAnimation_->hide();
  dropBossWarning();
}

// ---- fish

void FishingTableSync::OnAquariumSync(const JSON& body) {
  syncFishes(body["list"].json(),
             {.isLastBoss = body["isLastBoss"].i() == 1, .isSupplement = body["isSupplement"].i() == 1});
}

void FishingTableSync::syncFishes(const JSON& groups, Snapshot kind) {
  FishingAquarium& aquarium = *fsm().aquarium;
  const std::int64_t now = fsm().fishingMgr->timestamp();
  const auto [fishes, bossStart] = aquarium.chart.TranslateFishes(groups, now);
  followBoss(bossStart, kind);
  for (const FishRecord& record : fishes) {
    // A fish that is already swimming is only brought up to time; delivering it again would double
    // it.
    if (FishingFish* known = aquarium.find(record.id)) known->Sync(now, false);
    else aquarium.Deliver(record, now);
    if (contains(record.fish, "BS2")) describeBoss(record.fish);
  }
  // The first snapshot of ordinary fish ends a wave. The exchange lets the normal music start
  // once, not with every snapshot.
  if (!kind.isWave && std::exchange(fsm().game.isWaving, false)) fsm().PlayNormalBgm();
}

void FishingTableSync::followBoss(std::int64_t start, Snapshot kind) {
  if (kind.isLastBoss) bossCame_ = false;
  if (start < 0 || kind.isLastBoss) {
    // Boss music ends at the second full snapshot in a row without a boss, so a single one does
    // not cut it off. Supplements are not counted, as they need not show the whole sea.
    const bool isLongGone = !kind.isSupplement && ++noBossCount_ > 1 && start == -1;
    if (isLongGone && std::exchange(isBossBGM_, false)) fsm().PlayNormalBgm();
    return;
  }
  noBossCount_ = 0;
  // Later snapshots can name the same boss again. It is announced once, until `isLastBoss` or
  // leaving the table clears the flag.
  if (std::exchange(bossCame_, true)) return;
  isBossBGM_ = true;
  fsm().playBGM(fsm().bgmBoss);
  const auto ShowBoss = [this] {
    announce(bossAnimation_.get());
    fsm().playSE(fsm().seBossComing);
  };
  // In seconds: a boss due at 1000 is announced 8 seconds from now if it is 990.
  const auto delay = static_cast<double>(start - fsm().fishingMgr->timestamp() - announcedBefore);
  fsm().scheduler.RegsterOnce(bossWarning, ShowBoss, delay);
}

void FishingTableSync::dropBossWarning() {
  fsm().scheduler.UnRegsterJob(bossWarning);
  if (bossAnimation_) bossAnimation_->hide();
}

void FishingTableSync::describeBoss(const std::string& kind) {
  for (Node* portrait : bosses_->children()) portrait->setShown(portrait->name() == kind + "_portrait");
  const FishPayoutInfo* row = fsm().game.payoutOf(kind);
  if (!row || !bossComingWinrateLabel_) return;
  const TextTable& texts = fsm().texts();
  // A kind with a `payoutMini` of 1 or more is shown with its range, others with the one payout.
  bossComingWinrateLabel_->setText(row->payoutMini < 1 ? texts.format("bossComePayout", row->payout)
                                                       : texts.format("bossComePayout2", row->payoutMini, row->payout));
}

void FishingTableSync::OnWave(const JSON& wave, bool onTableEntry) {
  fsm().background->SetNext(wave["background"].str());
  // The group id makes the job's name unique to the wave, so a push that repeats a waiting wave
  // does not schedule it twice.
  const std::string job = "WaveAction" + wave["groupID"].str();
  if (fsm().scheduler.JobExists(job)) return;
  // Marked as part of a wave, so that these fish do not end one that is running.
  if (wave["otherFishs"].exist()) syncFishes(wave["otherFishs"].json(), {.isWave = true});
  const double delay = wave["start"].d() - static_cast<double>(fsm().fishingMgr->timestamp() + announcedBefore);
  // The job keeps its own `wave`, as it runs after this call has returned. A wave found on
  // entering the table starts without the announcement.
  fsm().scheduler.RegsterOnce(job, [this, wave, onTableEntry] { WaveAction(wave, !onTableEntry); }, delay);
}

void FishingTableSync::WaveAction(const JSON& wave, bool isAnnounced) {
  // While a wave is on, another does nothing.
  if (std::exchange(fsm().game.isWaving, true)) return;
  FishingAquarium& aquarium = *fsm().aquarium;
  // The wave's music takes over; with the flag still set, `followBoss` could later replace it with
  // the normal one.
  isBossBGM_ = false;
  fsm().playBGM(fsm().bgmWave);
  // Item fish stay through the wave.
  for (FishingFish* fish : aquarium.curFishes()) {
    if (fish->fishType() != FishType::ITEM) fish->FadeOut();
  }
  dropBossWarning();
  if (isAnnounced) announce(waveAnimation_.get());
  // Read afresh, since the job may run long after the push.
  const std::int64_t now = fsm().fishingMgr->timestamp();
  for (const FishRecord& record : aquarium.chart.layOutWave(wave, now)) aquarium.Deliver(record, now);
}

// ---- seats

bool FishingTableSync::isMine(const JSON::Value& entry) const {
  // Without the first check, an unset own gid would match an entry whose gid is empty too.
  return !fsm().game.gid.empty() && entry["player"]["gid"].str() == fsm().game.gid;
}

void FishingTableSync::findOwnSeat(const JSON& seatings) {
  for (const auto& [_, entry] : seatings) {
    if (!isMine(entry) || !fsm().seatOf(entry)) continue;
    // The server counts from 1: its index 3 is position 2, which is at the top.
    fsm().game.SetMyIndex(entry["index"].i() - 1);
    fsm().mySeat().entrySetSkin(entry["player"]["betLevel"].i());
    // Set only on a match, so that otherwise the next list is searched again.
    isSeatSetup_ = true;
    return;
  }
}

void FishingTableSync::syncSeats(const JSON& seatings, bool onTableEntry) {
  if (!isSeatSetup_) findOwnSeat(seatings);
  Fishing& session = *fsm().fishingMgr;
  bool isSettled = false;
  for (const auto& [_, entry] : seatings) {
    FishingPlayer* seat = fsm().seatOf(entry);
    if (!seat) continue;
    const JSON& player = entry["player"].json();
    // Only the first own entry of a list returns the cost of unsettled shots; a second one would
    // return it twice.
    if (isMine(entry) && !std::exchange(isSettled, true)) {
      session.isSendClientFishs = player["syncClientFishs"].i() == 1;
      seat->ReturnMoney(session.shots.unsettled(player["lastBulletID"].i()), true, true);
    }
    // An entry without the key leaves the icon as it is.
    if (entry["isReserve"].exist()) seat->SetKeepIcon(entry["isReserve"].i() == 1);
    seat->Setup(player, onTableEntry);
  }
}

void FishingTableSync::OnTableEventSync(const JSON& body) {
  const JSON& list = body["list"].json();
  for (const auto& [_, entry] : list) {
    FishingPlayer* seat = fsm().seatOf(entry);
    // A pause skips only the replay of shots; catches and seats below are still taken.
    if (!seat || fsm().pauseStatus() || entry["bullets"].empty()) continue;
    seat->replay.SyncShooting(entry["bullets"].json(), entry["player"]["lockedTarget"].str());
  }
  // Before the seats, which bring the money for these catches.
  fsm().catches->OnFishDieSync(list);
  syncSeats(list, false);
}
