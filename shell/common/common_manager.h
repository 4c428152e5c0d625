// What all scenes share while a player is logged in: windows that lie over them, and how money is written.
//
//   common().OpenStore();   common().window<BindPhoneUI>("bindPhone");   formatNumber(gold, common().getValueFormat(0))
//
// It is made from the layout "Common" before the login (`Global::InstanceCommon`), hidden while the player is where
// none of its windows may open, and ends with the session. Its windows are those that the rooms have named at their
// doors (shell/door.h). Under any other name there is none, and its opener says that it is coming soon.
#pragma once

#include "engine/base/event.h"
#include "shell/common/assist_common_manager.h"
#include "shell/common/value_formats.h"
#include "shell/root/text_table.h"

class CommonManager : public Component, public ValueFormats {
public:
  static void describe(ClassTable<CommonManager>& table);

  // The window of that name, of either set, as its own class or as an interface that it has. Null if there is none.
  template <class T = SharedWindow> T* window(std::string_view name) const { return dynamic_cast<T*>(find(name)); }

  // Builds the windows, once.
  void place(const std::vector<WindowEntry>& entries);
  // Fills the windows with the player's data.
  void Install();
  void CloseAll();
  bool commonAllClose() const;  // no window is open

  // ---- for buttons and scenes
  void Open(const std::string& name);
  void OpenSetting() { Open("setting"); }
  void OpenUser() { Open("user"); }
  void OpenChat() { Open("chat"); }
  void OpenSafe() { Open("safeUI"); }
  void OpenVIP() { Open("vip"); }
  void OpenMail() { Open("mail"); }
  void OpenSecurity(SecurityWindow::Next next);
  void OpenStore() { Open("store"); }
  void OpenCash() { Open("cash"); }
  void OpenTopMoney() { Open("OpenTopMoneyUI"); }
  void OpenRank() { Open("rank"); }
  void OpenActivity() { Open("activityWebviewUI"); }
  void OpenQRCode() { Open("qrCode"); }
  // Another player's card (player_card_window.h). Without that window `back` runs, and the player is told.
  void openData(const std::string& gid, std::function<void()> closeAll, std::function<void()> back);
  void commingSoonUI();

  // Takes the player into a room of a slot game, or into a replay there, from wherever he is. He is told of a refusal.
  enum Arrival { thereAlready = -1, entered, refused };
  void GoTargetGame(const Tracked& owner, const std::string& gameID, int room, const JSON& replay,
                    std::function<void(int arrival)> next);
  Hook<void(const JSON& replay)> onEnterSameGameMacEvent;  // he stands among the machines of that room already

  // ---- names; empty for a level or room that there isn't
  std::string returnVipName(int level, bool addFormat) const;
  std::string returnRoomName(int room) const override;

  // Tells the player why an outside game did not let him in; then calls `callback`, without waiting for him.
  void getSingleSignOnErrorEvent(int err, const std::function<void()>& callback = {});

  Ref<AssistCommonManager> assistCommon;

  TextTable msg_json;  // short messages, and the names of VIP levels and rooms

  void created() override;

private:
  struct Journey;
  void leaveFor(const Journey& journey);
  SharedWindow* find(std::string_view name) const;

  WindowSet windows_;
};

// That of the present session. There must be one.
CommonManager& common();
