#pragma once
#include "core/text.h"

// How a lord of this office rises, and what battles do to his points.
RteList officeRules(int office);
