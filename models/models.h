// The door of what the client knows, without any screen: the services of a session.
#pragma once

void registerModels();
