#pragma once
#include <string>

// What a building yields in an hour, in words; below 10000 it is the governor's hall by its people.
std::string outputOf(int bid, int speed);
