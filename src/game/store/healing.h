#pragma once
#include <string>

// From the seventh office on the wounded are cared for, and the player is told of them.
bool hasSurgeons();

// The wounded who go back to the reserve in an hour, by the player's office; 0 below the seventh.
double healedInAnHour();

// What becomes of the wounded, as the player is told.
std::string rulesOfWounds();
