#pragma once
#include "engine/Node.h"

// The people of a city, each on the way between two doors.
void addTownsfolk(Node& yard);
void removeTownsfolk(Node& yard);
