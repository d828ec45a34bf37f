#pragma once
#include <nlohmann/json.hpp>

#include "Sheet.h"

// The movements of a rig as the client reads them: for each drawing its places on the screen, without joints or curves.
nlohmann::json bake(const Rig& rig, const Sheet& sheet);
