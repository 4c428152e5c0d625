#include "table_games/table_games.h"

void registerTableGames() {}
