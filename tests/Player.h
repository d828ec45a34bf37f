#pragma once
#include "game/store/records/GameMode.h"
#include "practice/Server.h"
#include "tests/GameTest.h"

// The servers are started before the game, and outlive it.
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

    Player& connect(int sid = 1);                                  // to that game server
    Player& logIn(const std::string& name = "安");                 // with a role, which is created if there is none
    Player& reachLobby();                                          // the one who has logged in, else a new one
    Player& enterRoom(int mode = GameMode::NORMAL, int type = 1);  // the same, in a new match of that kind
    Player& watchRoom();                                           // of an emperor's contest
    Json ask(const Json& call);                                    // waits for the answer; null if there is none
    Player& heartbeat();  // of the server: whatever it says, the player can go on before it has answered
    Player& settle();     // until no answer is awaited, nor any call that follows from one

    // The robot's own player as the server knows it, whoever else plays there.
    practice::Player& me();
    practice::Room& room();  // where that one is

    // Somebody else: they enter the robot's room, and do what they like by calls alone.
    //     auto& rival = player.meet("伯符");
    //     player.as(rival).ask({"Map@detect", cid});
    practice::Player& meet(const std::string& name);
    struct Caller {
        practice::Server& server;
        practice::Player& player;
        Json ask(const Json& call) { return server.ask(player, call); }
    };
    Caller as(practice::Player& player) { return {practiceServer, player}; }

private:
    void leaveRoom();
    Player& loadRoom();
};
