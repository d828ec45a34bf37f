#pragma once
#include "game/entry/Patch.h"

namespace practice {

// Packs and signs a patch as the update service does. Without a key of your own (32 bytes in hexadecimal) it is the
// practice server's, which development builds accept.
std::string pack(const Patch& patch, const std::string& privateKey = "");

}  // namespace practice
