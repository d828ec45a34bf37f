#pragma once
#include "tables/Table.h"

// A power that holds cities in a room: a player, or in the camp modes a camp of up to three.
struct RoomRole {
    int64_t uid = 0;
    std::string uname;
    int64_t camp = 0;  // outside the camp modes the player's own uid
    int position = 0;  // in the camp, 1 to 3
    int level = 0, office = 0;
    int force = 1;
    int64_t power = 0;
    int area = 0;
    int color = 0;    // of the flag
    int outward = 1;  // the look of the cities
    int mode = 0;
    int64_t rid = 0;
    int64_t joinTs = 0, compensateTs = 0;  // when a latecomer was compensated; 0 not yet

    // How the game ended for them.
    int state = 0;  // 1 lost, 2 won, 3 won with the ally, 4 time over, 5 surrendered; 0 still playing
    int64_t endTs = 0;
    int rank = 0;
    int64_t atker = 0;  // who took the last city
    int firstCity = 0, lastCity = 0;
    int country = 0;  // powers destroyed
    int city = 0;     // the most cities held at a time
    std::string award;
    int killScore = 0;
    int64_t shareTs = 0;  // 0 while the award for sharing the victory waits
    RECORD(uid, uname, camp, position, level, office, force, power, area, color, outward, mode, rid, joinTs,
           compensateTs, state, endTs, rank, atker, firstCity, lastCity, country, city, award, killScore, shareTs)
};

struct RoleTable : Table<&RoomRole::uid> {};
struct CampTable : Table<&RoomRole::camp> {};
