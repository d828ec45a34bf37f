#pragma once
#include "Award.h"
#include "Headcount.h"

struct CfgRole {
    int level = 0;
    int allexp = 0, maxexp = 0;  // the experience at which the level starts and ends
    RECORD(level, allexp, maxexp)
};

// Percentages are whole numbers.
struct CfgOffice {
    int id = 0;  // 1 to 14, the emperor
    std::string name;
    int limitLevel = 0;                                           // the highest level of a lord in it
    int upPoint = 0, holdPoint = 0, winPoint = 0, losePoint = 0;  // office points to rise, to stay; won and lost
    int reserve = 0, coin = 0, food = 0, generalExp = 0;          // percent more
    Headcount restoreSpeed;                                       // wounded who recover in an hour
    int atkHurtArmy = 0, defHurtArmy = 0;  // percent of the lost who are only wounded, attacking and defending
    int tactic = 0;                        // tactic packs a day
    RECORD(id, name, limitLevel, upPoint, holdPoint, winPoint, losePoint, reserve, coin, food, generalExp, restoreSpeed,
           atkHurtArmy, defHurtArmy, tactic)
};

struct CfgOfficeGift {
    int office = 0;
    Awards awards;
    RECORD(office, awards)
};

struct CfgMonarchFigure {
    int id = 0;
    int need = 0;  // tokens (item 802)
    int show = 0;  // resources/hero/hero_0SHOW.png
    RECORD(id, need, show)
};

// How a player's language is called in the four languages.
struct CfgLang {
    std::string lang;
    std::string ja_jp, zh_cn, ko_kr, zh_tw;
    RECORD(lang, ja_jp, zh_cn, ko_kr, zh_tw)
};

// A product of the store.
struct CfgCharge {
    int currency = 0, id = 0;
    int gold = 0, extra = 0;
    int fee = 0;
    int flag = 0;  // 0 no bonus, 1 every day, 2 at the first purchase
    int type = 0;
    std::string tag;
    RECORD(currency, id, gold, extra, fee, flag, type, tag)
};

struct CfgVip {
    int id = 0;
    Awards awards;  // every day
    int expAdd = 0;
    RECORD(id, awards, expAdd)
};

// What minors may spend.
struct CfgAdults {
    int currency = 0, fee = 0, open = 0;
    RECORD(currency, fee, open)
};

// The notice that the game moves to another client.
struct CfgPlatformChange {
    int state = 0;
    std::vector<std::string> former;  // the platforms that must move
    std::string url;
    Awards award;
    RECORD(state, former, url, award)
};
