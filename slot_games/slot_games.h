// The door of the slot games. Each has a folder, and one line here.
#pragma once

void registerSlotGames();
