// Puts the client together. The program and the tests both do it here, so neither can lack a room that the other has.
#pragma once

// Opens the door of every room below the shell, which has been started.
void registerRooms();
