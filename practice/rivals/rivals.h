#pragma once
#include "practice/RoomMap.h"

struct AllianceRecord;

namespace practice {
// A lord whom the server plays itself.
struct Rival {
    int64_t nextTs = 0;    // when he thinks again
    double caution = 1.5;  // he attacks only if he is so many times stronger
    int held = 0;          // cities, when he thought last
    bool hasPlayed = false;
    int64_t traitor = 0;  // the player who broke their pact; his next offer is turned down
    int64_t foe = 0;      // the player whom he has challenged for the country
    int goal = 0;         // the city for which his armies meet
    RECORD(nextTs, caution, held, hasPlayed, traitor, foe, goal)
};

// The match begins, against rivals in every place that is free.
void startMatch(Room& room);
// A lord for a later match, in no room yet. If a player is given, he is a fair opponent for him.
Player& newRival(World& world, int office, Player* player = nullptr);
void armOnce(Player& lord);                          // gives a country's rival his generals, at the first look at them
int pointsIn(int office, int percent);               // points of a lord who is so far on the way to the next office
void act(Room& room);                                // plays the turns of the rivals that are due
void seeOff(World& world);                           // removes rivals whom nobody needs after their match
std::vector<Player*> friendsOf(Player& me);          // only the rivals among them
void consider(Player& rival, AllianceRecord offer);  // he answers it
void welcomeAlly(Player& rival, Player& ally);
void resent(Player& rival, Player& former);  // the former ally has broken their pact
}  // namespace practice
