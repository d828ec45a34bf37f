#pragma once
#include "tests/Player.h"

namespace practice {
struct Contest;
}

// A player of some office, about to enter the lobby. The emperor's contest is far away.
struct Guest : Player {
    explicit Guest(int office = 5);

    practice::Contest& contest();
    int64_t now() { return server().world.now(); }

    void goToLobby();
    Guest& enterLobby();
    Guest& chooseRoom();
    Guest& turnToLastCard();
    std::string card() const;
    void compareAccounts();  // what both sides know of the player's belongings, as the server would send it
    bool isLit(const std::string& widget) const { return sees(widget + "/img_tip"); }
};
