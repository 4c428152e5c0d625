#pragma once

#include <string>
#include <vector>

// The entry of a list with a picture for each room; none for a room that it doesn't know.
inline std::string roomPicture(const std::vector<std::string>& pictures, int room) {
  return room >= 0 && room < std::ssize(pictures) ? pictures[static_cast<std::size_t>(room)] : "";
}
