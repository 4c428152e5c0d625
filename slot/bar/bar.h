// Makes the control bar, its parts and its windows known to layouts.
#pragma once

void registerBar();
