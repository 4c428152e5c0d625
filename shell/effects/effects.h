#pragma once

void registerEffects();
