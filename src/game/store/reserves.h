#pragma once

// The soldiers whom a city holds in reserve, by the rules of the room.

double getReserveLimit();  // the most that a city can hold

struct Conscriptions {
    int left = 0, allowed = 0;
};
Conscriptions conscriptionsToday();
