// The door of the fishing game.
#pragma once

void registerFishing();
