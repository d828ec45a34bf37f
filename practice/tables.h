#pragma once
#include "tables/Tables.h"

namespace practice {
// What designers set, from the package that the client has too: `tables().cfg_shop.find(id)`.
const Tables& tables();
const Json& tablesAsSent();
}  // namespace practice
