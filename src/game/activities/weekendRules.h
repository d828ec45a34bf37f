#pragma once
#include "core/text.h"

// How the weekend's two games are played, and what they bring.
RteList weekendRules(int mode);
RteList weekendRewards(int mode);
RteList weekendLimits();  // what stands over their table
