#pragma once
#include "Screen.h"
#include "engine/guard.h"

// For what takes the place of something the player has claimed before, such as another offer or another text. If he has
// waited on, both are under way, and the server may answer the earlier one last: by then it changes nothing any more.
//     claim({"Country@setCountryNotice", text}, latest<CountryAffairs>([text](const Json&) { ... }));
template <class Subject>
Screen::Answered latest(Screen::Answered take) {
    static int64_t answered = 0;  // the turn in which he claimed the latest one that the server has agreed to
    return [take = std::move(take), claimed = turn()](const Json& reply) {
        if (claimed < answered) return;
        answered = claimed;
        take(reply);
    };
}
