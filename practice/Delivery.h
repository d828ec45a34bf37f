#pragma once
#include "Line.h"

namespace practice {
// How messages reach the players. A real server may do any of this, and the game must come out the same:
//     server.world.the<practice::Delivery>() = {.pushesLate = 2, .twice = true};
struct Delivery {
    double answersLate = 0, pushesLate = 0;  // by so many seconds
    bool backwards = false;                  // the pushes of a call come in reverse order, by kind
    bool twice = false;                      // every push
    bool sparing = false;                    // no pushes of what the caller can tell from the answer
    bool balances = false;                   // the new balances are pushed after a call, too
    RECORD(answersLate, pushesLate, backwards, twice, sparing, balances)
};

void post(Line& line, const std::string& push);  // `push` is the text of the message
void answer(Line& line, int id, const Json& reply);
Json balances(const Line& line);  // of the caller
void tellBalances(const Line& line, const Json& before);
// Delivers the pushes that were held back during a call.
void postAll(Line& line, const std::string& caught, const std::string& call, const Json& reply);
}  // namespace practice
