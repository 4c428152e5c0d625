#pragma once

// Where in the lobby a game was started. The game is told, as the number "from".
enum class From { FrontPage, GameList };
