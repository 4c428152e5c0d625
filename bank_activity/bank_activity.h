// The door of activities, master and apprentice, and the agency.
#pragma once

void registerBankActivity();
