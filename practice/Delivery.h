#pragma once
#include "Line.h"

namespace practice {
// How what the servers say gets to the players. A real one may do any of this, and the game must come out the same:
//     server.world.the<practice::Delivery>() = {.pushesLate = 2, .twice = true};
struct Delivery {
    double answersLate = 0, pushesLate = 0;  // by so many seconds
    bool backwards = false;                  // of what a call has changed the last kind of thing comes first
    bool twice = false;                      // every push
    bool sparing = false;                    // no push that only says what the caller can tell from the answer
    bool balances = false;                   // what a call has cost or brought is pushed, too, as what is there now
    RECORD(answersLate, pushesLate, backwards, twice, sparing, balances)
};

void post(Line& line, const std::string& push);  // as the text of its message
void answer(Line& line, int id, const Json& reply);
Json balances(const Line& line);  // of the caller
void tellBalances(const Line& line, const Json& before);
// What a call has changed for its caller, as it was caught.
void postAll(Line& line, const std::string& caught, const std::string& call, const Json& reply);
}  // namespace practice
