/*
 * Keeps the windows of the second set in one table and runs the manager's operations over it. The
 * same span serves to describe the fields, to install the windows, to close them and to ask
 * whether all are closed, so a new row reaches all four. Install shows the manager's own node
 * last, after the windows have been dealt with.
 */
#include "shell/common/assist_common_manager.h"

#include "shell/common/window_slots.h"

namespace {

using M = AssistCommonManager;
// The order of the rows is not that of the turns. The numbers under `installed` run from 1 to 8:
// bindPhone, bindAccount, rank, singleMasterUI and so on up to lsUI, and 0 stands for no turn. A
// window that needs a turn has to get a number that fits among these.
constexpr WindowSlot<M> slots[] = {
    // name                 window                   installed  closes  counts
    {"security",            &M::security,            0,         true,   true},
    {"vip",                 &M::vip,                 0,         true,   true},
    {"rank",                &M::rank,                3,         true,   false},
    {"bindPhone",           &M::bindPhone,           1,         true,   true},
    {"delSlotUI",           &M::delSlotUI,           0,         true,   true},
    {"changePwdUI",         &M::changePwdUI,         0,         true,   true},
    {"privacyUI",           &M::privacyUI,           0,         true,   true},
    {"qrCode",              &M::qrCode,              0,         true,   true},
    {"activityWebviewUI",   &M::activityWebviewUI,   5,         true,   true},
    {"agency",              &M::agency,              6,         true,   true},
    {"bindAgency",          &M::bindAgency,          7,         true,   true},
    {"actMemoryUI",         &M::actMemoryUI,         0,         true,   true},
    {"lsUI",                &M::lsUI,                8,         true,   true},
    {"bindAccount",         &M::bindAccount,         2,         false,  true},
    {"secondPwdUI",         &M::secondPwdUI,         0,         false,  true},
    {"singleMasterUI",      &M::singleMasterUI,      4,         false,  true},
    {"masterBuyGoldUI",     &M::masterBuyGoldUI,     0,         false,  true},
    {"singleMasterListUI",  &M::singleMasterListUI,  0,         false,  true},
};
const std::span<const WindowSlot<M>> windows(slots);

}  // namespace

void AssistCommonManager::describe(ClassTable<AssistCommonManager>& table) { describeSlots(table, windows); }

void AssistCommonManager::Install() {
  installWindows(*this, windows);
  node().show();
}

void AssistCommonManager::closeAll() { closeWindows(*this, windows); }

bool AssistCommonManager::assistCommonAllClose() const { return allWindowsClosed(*this, windows); }
