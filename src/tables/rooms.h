#pragma once
#include "Award.h"
#include "Headcount.h"

struct CfgRoom {
    int mode = 0, type = 0;
    int minOffice = 0, maxOffice = 0;
    int coin = 0, food = 0;   // what a player starts with
    Headcount reserve;        // the same
    Headcount reserveLimit;   // the most that a city can hold
    int addReserveLimit = 0;  // conscriptions a day
    RECORD(mode, type, minOffice, maxOffice, coin, food, reserve, reserveLimit, addReserveLimit)
};

struct CfgWeekendGame {
    int mode = 0;
    std::string pic;    // resources/activity/PIC.png
    int memberNum = 0;  // of a team
    RECORD(mode, pic, memberNum)
};

struct CfgWeekendShop {
    int id = 0;
    int itemId = 0, amount = 0;
    int cost = 0;   // weekend points
    int limit = 0;  // exchanges; 0: any number
    RECORD(id, itemId, amount, cost, limit)
};

struct CfgWeekendEmperor {
    int rank = 0;
    Awards award;
    RECORD(rank, award)
};
