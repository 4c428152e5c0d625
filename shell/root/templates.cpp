// The part of the root that holds the screens which outlive scenes.
#include "engine/layouts/layout.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/root/screens.h"

namespace {

// Pairs a member of Global with the layout that fills it, so that one loop can build, check or
// release them through this->*place.
struct Template {
  Ref<Node> Global::*place;
  const char* asset;
};

constexpr Template slotTemplates[] = {
    {&Global::slotBtnController, "SlotButton"},
    {&Global::slotMacLobby, "MacLobby"},
    {&Global::slotJpGame, "JackpotGame"},
    {&Global::slotEffect, "Effect"},
    {&Global::slotGamble, "Gamble"},
};

// Fills an empty place and leaves an occupied one alone, so repeated calls don't load the layout
// twice.
void make(Ref<Node>& place, const char* asset, Node& parent) {
  if (!place) place = loadLayout(parent, asset, "common");
}

void release(Ref<Node>& place) {
  if (place) place->destroy();
}

}  // namespace

// Shows one dialog at a time. The returned node lives until the next openDialog() or
// closeSession() at the latest, as both destroy the children of dialogs_.
Node& Global::openDialog(const std::string& layout) {
  dialogs_->destroyChildren();
  return loadLayout(*dialogs_, layout, QORTool::app);
}

TopBar* topBar() { return global().top ? global().top->get<TopBar>() : nullptr; }

void Global::InstanceTop() { make(top, "Top", *templates_); }

void Global::InstanceCommon() {
  // Leaves commonIsInstall_ as it is, so panels that are already installed aren't installed again.
  if (common) return;
  make(common, "Common", *uiRoot_);
  if (auto* manager = common->get<CommonManager>()) manager->place(windows);
  // The new panels know nothing of the session yet; this lets the next InstallCommon() through.
  commonIsInstall_ = false;
  InstanceLobbyBackground();
}

void Global::InstanceLobbyBackground() {
  if (lobbyBG) return;
  make(lobbyBG, "LobbyBackGround", *templates_);
  lobbyIsInstall_ = false;
}

void Global::InstanceSlotTemplates() {
  for (const auto& [place, asset] : slotTemplates) {
    if (this->*place) continue;
    make(this->*place, asset, *templates_);
    // Reached for a newly built effect layout only, since an existing one is skipped above.
    if (place == &Global::slotEffect) sendMessage(*slotEffect, "Install");
    (this->*place)->hide();
  }
}

bool Global::checkSlotTemplatesDone() const {
  return std::all_of(std::begin(slotTemplates), std::end(slotTemplates),
                     [this](const Template& one) { return static_cast<bool>(this->*one.place); });
}

// Keeps no flag, unlike the two below: each call installs the bar again, and without a bar nothing
// happens.
void Global::InstallTop() {
  if (auto* bar = topBar()) bar->Install();
}

void Global::InstallCommon() {
  // The flag is set before Install() runs, so a further call does nothing, even one made from
  // inside it.
  if (!std::exchange(commonIsInstall_, true)) ::common().Install();
}

// Needs InstanceLobbyBackground() first, which builds the node and resets the flag.
void Global::InstallBackgroundLobby() {
  if (std::exchange(lobbyIsInstall_, true)) return;
  lobbyBG->show();
  sendMessage(*lobbyBG, "InstallLBM");
}

// QORInit() calls this for a new session. The slot templates stay, and their next use finds them
// built.
void Global::releaseSessionTemplates() {
  release(common);
  release(top);
  release(lobbyBG);
}

void Global::ReleaseAllTemplates() {
  releaseSessionTemplates();
  for (const Template& one : slotTemplates) release(this->*one.place);
}
