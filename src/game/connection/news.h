#pragma once
#include <string>

// The player waits for the server: for the answer to a call, by its number, or for one of these.
struct Awaited {
    static constexpr int connecting = -1, gateway = -2;
    int id;
};
struct Arrived {
    static constexpr int message = 0;  // whatever it was, it shows that the line works
    int id;
};

struct LineLost {
    std::string reason;
};

struct ServerHasSpoken {};  // an answer or a push has been taken over: anything may have changed
struct WaitedOn {};         // answers may be lost, and the player goes on: what was asked may be asked again
