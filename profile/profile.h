// The door of the windows for profile, VIP grade, level and settings.
#pragma once

void registerProfile();
