#pragma once

// The components that both card games are made of.
void registerCards();
