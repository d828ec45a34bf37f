#pragma once
#include "Advisor.h"
#include "Contest.h"
#include "EventRow.h"
#include "RedDots.h"
#include "Rooms.h"
#include "Weekend.h"
#include "game/scene/ChatStrip.h"
#include "game/scene/MainView.h"

// The lobby, where the player is at home between the rooms. Its parts each care for one corner of the screen.
class ViewContinue : public MainView {
public:
    void onCreate() override;
    void onShow(int platformChange);  // 1: a move to another client is offered, 2: it is required

    void showRooms(bool choosing = true);  // else the advisor and the way to them

    Rooms rooms{*this};
    Contest contest{*this};
    Weekend weekend{*this};
    EventRow events{*this};
    RedDots dots{*this};
    Advisor advisor{*this};
    ChatStrip chat;

private:
    void wireButtons();
    void hearNews();
    void drawMembership();
    void askCustomerService();
    void askCountry();
};
