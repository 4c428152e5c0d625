// The door of the table games and their kits. Each has a folder, and one line here.
#pragma once

void registerTableGames();
