#pragma once

namespace scouting {
constexpr int food = 10'000;  // for each city
constexpr int hours = 6;      // so long what scouts have found can be looked up
}  // namespace scouting
