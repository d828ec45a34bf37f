#pragma once

// The tutorial's match is played on ten cities; whoever holds them all has won. The rest of the map lies under fog.
namespace tutorialRoom {
constexpr int type = 0;  // of the room
constexpr int cities[] = {10051, 10086, 10061, 10043, 10035, 10028, 10022, 10029, 10018, 10023};
constexpr int home = 10051, outpost = 10061;  // the player's own; from the second a road leads to the first prize
constexpr int firstPrize = 10043;             // the city that the player takes first
constexpr int lastGuide = 14;                 // the one that leads out of it
}  // namespace tutorialRoom
