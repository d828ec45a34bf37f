#pragma once
#include "game/store/records/buildings.h"
#include "practice/Deeds.h"
#include "practice/RoomMap.h"

namespace practice {
// All that a player has ever done, and what of it in the match that he plays.
struct Feats {
    std::map<int, int64_t> ever, here;  // by deed
    int64_t rid = 0;
    RECORD(ever, here, rid)

    int64_t count(Deed what) const { return of(ever, what); }
    int64_t countHere(Deed what) const { return of(here, what); }

private:
    static int64_t of(const std::map<int, int64_t>& all, Deed what) {
        const auto found = all.find(int(what));
        return found == all.end() ? 0 : found->second;
    }
};
Feats& featsOf(Player& me);

// What he has, as tasks look at it.
class Holdings {
public:
    explicit Holdings(Player& me);

    int cities() const;
    bool holds(int cid) const;
    int hall() const;                              // the highest one's level
    int buildings(int kind, int level = 1) const;  // of at least that level
    bool marchesOn(int cid) const;
    std::vector<int> goals() const;  // two great cities, by where he has begun

    int office() const;
    int generals() const;
    int generalsFrom(int level, int star = 0) const;
    int generalsOf(int quality) const;
    int awakened() const;
    bool anyLeads(int share) const;  // percent of the soldiers that he could
    int worn() const;                // the most pieces on one general
    bool hasPiece(int quality) const;

private:
    Player& me;
    Room* room;  // nullptr in the lobby
};
}  // namespace practice
