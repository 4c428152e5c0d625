#pragma once

// Makes the kit's classes known to layouts.
void registerSlotKit();
