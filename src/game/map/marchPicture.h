#pragma once
#include "core/pictures.h"
#include "game/store/marches.h"

// An army that attacks, or one that goes to a friendly city.
inline std::string marchPicture(const MarchRecord& march) { return iconPicture(isAttack(march) ? 1015 : 1014); }
