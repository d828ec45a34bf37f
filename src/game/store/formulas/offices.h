#pragma once

// What a lord may do from which office on, for the screens and for the practice server alike.
namespace offices {
constexpr int first = 2;                  // he has learned the game
constexpr int lobby = 3;                  // he chooses his rooms; before, one leads straight into the next
constexpr int watching = 3;               // the emperor's contest, and betting on it
constexpr int arms = 4;                   // choosing what his generals lead
constexpr int contending = 5;             // for the throne
constexpr int surgeons = 7;               // the wounded are cared for
constexpr int prince = 13, emperor = 14;  // nobody climbs there: the contest makes them
}  // namespace offices
