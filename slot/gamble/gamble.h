#pragma once

// The components of the double-up.
void registerGamble();
