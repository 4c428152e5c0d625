// The door of buying, offers and cash-out.
#pragma once

void registerStore();
