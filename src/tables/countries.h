#pragma once
#include "Award.h"

// What people say of an emperor. Ids 1 and 2, 3 and 4 ... are opposites.
struct CfgCountryTag {
    int id = 0;
    std::string tag;
    RECORD(id, tag)
};

struct CfgConcubine {
    int id = 0;
    std::string des;
    Awards award;
    RECORD(id, des, award)
};

// An affair of a city, with up to three ways to settle it.
struct CfgGovernment {
    int govid = 0;
    std::string name, miaoshu;
    std::string typeA, typeB, typeC;                         // the ways; empty: there is none
    int item1 = 0, count1 = 0, getItem1 = 0, getCount1 = 0;  // what the first costs and gives
    int item2 = 0, count2 = 0, getItem2 = 0, getCount2 = 0;
    int item3 = 0, count3 = 0, getItem3 = 0, getCount3 = 0;
    RECORD(govid, name, miaoshu, typeA, typeB, typeC, item1, count1, getItem1, getCount1, item2, count2, getItem2,
           getCount2, item3, count3, getItem3, getCount3)
};

// Bets on the emperor contest: tier 1 names two camps in order, tier 3 names four.
struct CfgEmperorQuiz {
    int id = 0;
    Award cost;
    Awards award;
    RECORD(id, cost, award)
};
