/*
 * Finds wording in two places: the texts shared by the card games, and those of the node's own
 * bundle.
 */
#include "table_games/cards/card_texts.h"

#include "engine/nodes/node.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "table_games/cards/card_bets.h"

TextTable cardTexts() { return global().tool.texts("common", "Cards"); }

std::string cardAreaName(const Node& node, int area) {
  return global().tool.texts(node.bundle(), "Game").message(CardAreas::key(area));
}
