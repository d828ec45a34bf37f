#pragma once
#include "core/records.h"

// A player's own record, in a room as in the lobby.
struct RoleRecord {
    int64_t uid = 0;
    std::string uname;
    int level = 0, exp = 0;
    int force = 1;                                  // the portrait; 1 to 4 are also the factions
    int64_t money = 0, ug = 0, coin = 0, food = 0;  // gold, silver, copper coins, food
    int64_t bow = 0, horse = 0;
    int office = 1;  // 1 to 14, the emperor
    int officePoint = 0;
    int showOffice = 0;  // whether the chat shows it
    int guideStep = 0;   // the last tutorial finished

    int mode = 0;                // of the room, as in `GameMode`; 0 in the lobby
    int64_t rid = 0;             // the room; 0 in the lobby
    int64_t camp = 0;            // outside the camp modes the player's own uid
    int64_t alliance = 0;        // the ally's uid in a normal room; 0 none
    int64_t power = 0;           // in the room
    int inEmperor = 0;           // 1: cities hold as many soldiers as in the emperor contest
    int gameTimes = 0;           // rooms played
    int winTimes = 0, wins = 0;  // rooms won, and how many of them in a row
    int chapter = 0;             // of the story
    int64_t createTs = 0;
    RECORD(uid, uname, level, exp, force, money, ug, coin, food, bow, horse, office, officePoint, showOffice, guideStep,
           mode, rid, camp, alliance, power, inEmperor, gameTimes, winTimes, wins, chapter, createTs)
};
