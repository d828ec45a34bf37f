#pragma once
#include "practice/rules/countries.h"

namespace practice {
void settle(World& world, std::map<int64_t, Realm>& realms);  // the countries that were there before any player
void succeed(World& world, const RoleRecord& winner);         // a lord whom the server plays has won the contest
}  // namespace practice
