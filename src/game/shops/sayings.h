#pragma once
#include <span>

using Sayings = std::span<const char* const>;

// Xiaoyu keeps the shop.
namespace shopkeeper {
extern const Sayings greetings;
Sayings talk(int intimacy);  // the better she knows the player, the more of herself she tells
}  // namespace shopkeeper

// The landlady of the black market.
namespace landlady {
extern const Sayings greetings, talk;
extern const Sayings farewells;  // also to whoever has bought nothing
extern const Sayings restocked;

struct Gift {
    const char *hint, *thanks;
};
extern const std::span<const Gift> favourites;  // the items from 501; one of them is her favourite
extern const char* const thanks;                // for any other gift
extern const char* const invitation;            // to the inner room
}  // namespace landlady
