#pragma once
#include <optional>

#include "core/Ui.h"
#include "core/records.h"

struct RoomRole;

// What a match has taught the lord, as the first of its awards tells: "42,120,-1,200,150,1".
struct Experience {
    static constexpr int item = 42;

    int itemid = 0;
    int war = 0, task = 0;       // for what he fought for, and for his task
    int united = 0, one = 0;     // 50 for unifying the land, 200 if he did it alone
    std::optional<int> learned;  // 0 if his office lets him rise no further
    RECORD(itemid, war, task, united, one, learned)
};

Experience experienceOf(const RoomRole& end);
void drawExperience(const Ui& ui, const Experience& gained);  // into the four cells
