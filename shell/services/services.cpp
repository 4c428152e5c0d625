#include "shell/services/services.h"

#include "shell/services/social_panel.h"

void registerServices() { registerComponent<SocialPanel>("SocialPanel"); }
