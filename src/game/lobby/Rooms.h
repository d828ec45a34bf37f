#pragma once
#include "core/alerts.h"
#include "core/records.h"
#include "engine/Widget.h"

class ViewContinue;

// Where the player can go from the lobby, a card for each place: the rooms of the office ladder, the weekend's game
// and the emperor's contest.
class Rooms {
public:
    explicit Rooms(ViewContinue& lobby) : lobby(lobby) {}

    void create();
    void chooseOwn();  // the one for the player's office
    void chooseContest();
    void turn(int step);  // to the card before or after
    void draw();
    void go();  // where the card leads

    // To the game server that has the rooms of that mode, in by the call, and on to loading the room.
    void enter(int mode, const Json& call, const Act& entered = {});

private:
    std::string obstacle() const;
    void flip(Widget& card, int step);
    void askAboutTeam();
    void tellLevelCap();
    void comeBack(Act arrived);

    ViewContinue& lobby;
    int chosen = 1;
};
