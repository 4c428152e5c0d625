// The door of start-up, login and the care of an account.
#pragma once

void registerAccount();
