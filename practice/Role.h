#pragma once
#include "core/records.h"

namespace practice {
// What everybody may know and change of a player: `player.the<Role>()`.
struct Role {
    int64_t uid = 0;
    std::string uname;
    int level = 1, exp = 0;
    int force = 1;
    int64_t money = 0, ug = 0, coin = 0, food = 0;  // gold, silver, copper, food
    int bow = 0, horse = 0;
    int office = 1, officePoint = 0, showOffice = 0;
    int guideStep = 0;
    int mode = 0;  // of the room they are in; 0 in the lobby
    int64_t rid = 0, camp = 0, alliance = 0;
    int64_t power = 0;
    int freeStar = 0, resetStar = 0;
    int64_t createTs = 0;
    int winTimes = 0, gameTimes = 0;
    int chapter = 1;
    int push = 1;  // whether the device may be woken for news

    RECORD(uid, uname, level, exp, force, money, ug, coin, food, bow, horse, office, officePoint, showOffice, guideStep,
           mode, rid, camp, alliance, power, freeStar, resetStar, createTs, winTimes, gameTimes, chapter, push)
};
}  // namespace practice
