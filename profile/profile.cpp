#include "profile/profile.h"

void registerProfile() {}
