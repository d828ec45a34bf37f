#pragma once
#include <string>
#include <vector>

// The lists of the player's generals, by number: 0 is everybody who isn't benched, 1 to 6 are the orders that the
// player has saved.
namespace rosters {
constexpr int everybody = 0, benched = 7;

struct Roster {
    int number;
    std::string name;
};
std::vector<Roster> all();

// The generals of a list, in its order. Lieutenants stand beside their lord, or are left out.
std::vector<int> members(int number, bool lieutenants);
}  // namespace rosters
