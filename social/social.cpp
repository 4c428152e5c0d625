#include "social/social.h"

void registerSocial() {}
