// The texts that all live tables share, and how they write money.
#pragma once

#include "shell/root/text_table.h"

// "entryTableLoading_msg", "entryTable_101", "leavePush_msg", "tooLate_msg"; the format "entryTable_304".
TextTable tableTexts();

// An amount in the format of the table at which the player sits.
std::string tableMoney(double amount);

// A bet was not taken. Mostly a cut has made it late, and then the box that asks for patience would swallow a prompt.
void tellTooLate();
