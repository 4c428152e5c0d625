// What a script means by "@KEY" or "@TABLE.KEY": the texts of that key in the language tables of all content.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

std::vector<std::string> textsByKey(const std::filesystem::path& content, const std::string& language,
                                    const std::string& name);
