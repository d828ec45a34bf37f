#pragma once
#include "Wave.h"

// The wooden body of an instrument answers from its lowest pitch `box` upwards; `share` tells how much of it is heard.
void resound(Wave& wave, double box, double share);
