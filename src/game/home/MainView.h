#pragma once
#include "ChatStrip.h"
#include "EventRow.h"
#include "LordPanel.h"
#include "Marquee.h"
#include "RedDots.h"
#include "game/scene/View.h"

struct WatchBattle;

// Where the player is at home: the lobby, or the screen of a room. What both have is here, each part for one corner.
class MainView : public View {
public:
    using View::View;
    void onClose() override;

    void showBattle(const WatchBattle& battle);  // it has the screen to itself
    void endBattle();                            // whatever ends it

    LordPanel lord{*this};
    RedDots dots{*this};
    EventRow events{*this};
    ChatStrip chat;
    Marquee marquee{*this};

protected:
    void loadLayout() override;  // `ui` are the widgets over what fills the screen
    void refresh();              // asks the server for all that both show
    void askAboutCodes();        // whether the server takes gift codes, and has a ranking
    virtual void rankOpened(bool) {}
    virtual void activitiesKnown(const Json&) {}

    Ui layers;  // what fills the screen

private:
    void leaveBattle(bool toFriends);
    void askActivities();
    void askServices();
    void askStarResets();
    void askCountry();
};
