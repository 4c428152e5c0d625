// Makes the components of this room known to layouts.
#pragma once

void registerAccount();
