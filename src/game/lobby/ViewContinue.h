#pragma once
#include "Contest.h"
#include "Questions.h"
#include "Rooms.h"
#include "Weekend.h"
#include "game/home/Advisor.h"
#include "game/home/MainView.h"

// The lobby, where the player is at home between the rooms. Its parts each care for one corner of the screen.
class ViewContinue : public MainView {
public:
    ViewContinue() : MainView("ViewContinue.csb") {}
    void onCreate() override;
    void onShow(int platformChange);  // 1: a move to another client is offered, 2: it is required

    void showRooms(bool choosing = true);  // false: the advisor, and the way to the rooms

    Rooms rooms{*this};
    Contest contest{*this};
    Weekend weekend{*this};
    Advisor advisor{*this};
    Questions questions{*this};

private:
    void rankOpened(bool open) override { ui["btn_rank"].setVisible(open); }
    void activitiesKnown(const Json& activities) override { weekend.refresh(activities); }
};
