#pragma once
#include "core/alerts.h"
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

    // The player is on his way into a room. Call what this returns if the server lets him into none.
    Act leave();

private:
    std::string obstacle() const;
    void flip(Widget& card, int step);
    void askAboutTeam(int place);
    void tellLevelCap(int place);

    ViewContinue& lobby;
    int chosen = 1;
    bool leaving = false;
};
