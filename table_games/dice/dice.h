// Names the components that both dice games use as they are.
#pragma once

void registerDice();
