#pragma once
#include "practice/Server.h"
#include "tests/GameTest.h"

// The servers stand before the game starts, and last longer.
class PracticeGround {
protected:
    explicit PracticeGround(const std::string& platformName);
    ~PracticeGround();

    practice::Server practiceServer;
};

// A fresh client on a fresh practice server, and whoever plays on it. As any other platform than the desktop's own
// it is an Android build of that store.
class Player : PracticeGround, StartedGame, public Robot {
public:
    explicit Player(const std::string& platformName = "local") : PracticeGround(platformName) {}
    practice::Server& server() { return practiceServer; }

    Player& connect(int sid = 1);                   // to that game server
    Player& logIn(const std::string& name = "安");  // with a role, which is created if there is none
    Player& reachLobby();                           // the one who has logged in, else a new one
    Json ask(const Json& call);                     // waits for the answer; null if there is none
};
