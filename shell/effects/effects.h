// Makes the components of this folder known to layouts.
#pragma once

void registerEffects();
