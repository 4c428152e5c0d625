// The door of what is shown of chat, mail and the marquee.
#pragma once

void registerSocial();
