#pragma once
#include <string>
#include <vector>

// What the player can do with a city, by the names of the buttons round it.
std::vector<std::string> cityButtons(int cid);
