/*
 * Turns buttons into calls on the shared bgmManager and shows how loud music and effects are.
 * Sounds are looked up by name together with the bundle of the page's node. The page remembers no
 * level of its own: step() reads both from the sound sources, so a change made elsewhere shows as
 * well.
 */
#include "showroom/samples/sound_page.h"

#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/progress_bar.h"
#include "shell/media/audio_controller.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"

void SoundPage::describe(ClassTable<SoundPage>& table) {
  table.field("music_level", &SoundPage::music_level_)
      .field("effects_level", &SoundPage::effects_level_)
      .operation("playMusic", &SoundPage::playMusic)
      .operation("stopMusic", &SoundPage::stopMusic)
      .operation("soften", &SoundPage::soften)
      .operation("playEffect", &SoundPage::playEffect)
      .operation("loopEffect", &SoundPage::loopEffect)
      .operation("stopEffects", &SoundPage::stopEffects)
      .operation("switchMusic", &SoundPage::switchMusic)
      .operation("switchEffects", &SoundPage::switchEffects);
}

void SoundPage::playMusic(std::string name) {
  global().bgmManager->playBGM(engine().sounds().find(name, node().bundle()));
}
void SoundPage::stopMusic() { global().bgmManager->stopBGM(); }

void SoundPage::soften() {
  global().bgmManager->SetAudioVolume(0.3);
  // Nothing else on this page takes the softening back. The callback uses global() alone and no
  // member of the page.
  after(3, [] { global().bgmManager->ResetAudioVolume(); });
}

void SoundPage::playEffect(std::string name) {
  global().bgmManager->playSE(engine().sounds().find(name, node().bundle()));
}
void SoundPage::loopEffect(std::string name) {
  global().bgmManager->playSE(engine().sounds().find(name, node().bundle()), true);
}
// hidden() calls this too, so a looped effect is stopped when the page is left, while the music is
// not.
void SoundPage::stopEffects() { global().bgmManager->stopSE(); }

void SoundPage::switchMusic(bool on) { AudioController::setBgmVolume(on); }
void SoundPage::switchEffects(bool on) { AudioController::setSoundVolume(on); }

void SoundPage::step() {
  const auto show = [](const Node& level, const char* source) {
    const double volume = global().node().find(source)->get<SoundSource>()->volume();
    level.getInDescendants<ProgressBar>()->setValue(static_cast<float>(volume));
    // Rounded and not cut off: 0.29 * 100 lies slightly below 29 in a double and would become 28.
    level.find("level_lab")->get<Label>()->setText(formatText("{0}", std::lround(volume * 100)));
  };
  show(*music_level_, "music");
  show(*effects_level_, "effects");
}
