// Sic bo: three dice with pips; fifty areas for numbers, pairs, triples and sums.
#pragma once

void registerSicbo();
