#pragma once

void registerCashingOut();
