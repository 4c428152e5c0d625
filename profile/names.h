// What the profile's windows call things.
#pragma once

#include <string>

// A slot game that the catalogue lacks shows its id.
std::string gameNameOrID(const std::string& gameID);
// The player's account, or the id in the social network. A guest's code is as good as a password, and is not shown.
std::string accountName();
