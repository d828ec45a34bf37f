#pragma once
#include "core/records.h"

// A general's skill, before or after awakening.
struct CfgSkill {
    int id = 0;
    std::string name, des;
    int cost = 0;                                   // rage, 1 to 3
    int distance = 0;                               // 1: walks up to the enemy
    int deTarget = 0;                               // whom it strikes
    int effectId = 0, effect = 0, effectScale = 0;  // animation on the own side: 1 one in the middle, 2 one for each
    int deEffectId = 0, deEffect = 0, deEffectScale = 0;  // the same on the enemy's side
    int shake = 0;
    std::string res;                        // the written name in skill_words/
    int buff = 0, deBuff = 0;               // on the own side and on the enemy's
    std::vector<std::vector<int>> desRate;  // the numbers for the description, by level
    RECORD(id, name, des, cost, distance, deTarget, effectId, effect, effectScale, deEffectId, deEffect, deEffectScale,
           shake, res, buff, deBuff, desRate)
};

// Generals who fight better together.
struct CfgCombo {
    int id = 0;
    std::string name;
    int need = 0;
    int general1 = 0, general2 = 0, general3 = 0;  // -1: none
    int type = 0, add = 0;                         // the attribute; times 100, or the percent itself
    RECORD(id, name, need, general1, general2, general3, type, add)
};

struct CfgBuff {
    int buffid = 0;
    std::string name, buffTip;
    int buffRound = 0;
    std::string buffAnimations;
    RECORD(buffid, name, buffTip, buffRound, buffAnimations)
};
