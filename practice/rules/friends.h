#pragma once
#include "practice/Befriended.h"
#include "practice/Player.h"

namespace practice {
// Two players and what they are to each other. Both sides keep it, and a change is pushed to the other one.

FriendRecord* find(std::vector<FriendRecord>& people, int64_t uid);
bool has(const std::vector<FriendRecord>& people, int64_t uid);
void erase(std::vector<FriendRecord>& people, int64_t uid);
FriendRecord seenBy(Player& viewer, Player& other);                                 // a stranger
std::vector<FriendRecord> asTheyAre(Player& me, std::vector<FriendRecord> people);  // they rise, go into rooms, leave
bool isOnline(const Player& player);

FriendRecord askForFriendship(Player& me, Player& other);  // or agrees, if he has asked before
void turnDown(Player& me, Player& other);
void endFriendship(Player& me, Player& other);  // also takes a request back; a former friend becomes a stranger
void bar(Player& me, Player& other);
void meetAgain(Player& me, Player& other);  // they have written to each other

bool isKnown(Player& lord);  // to a player
bool areFriends(Player& me, int64_t other);
}  // namespace practice
