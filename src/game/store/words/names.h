#pragma once
#include <string>

// What cities are called on the map that the player sees; a city that it doesn't have has no name.
std::string cityName(int cid);
std::string garrisonName(int cid);  // those who defend it while nobody holds it
